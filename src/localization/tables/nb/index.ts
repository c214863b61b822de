import inbox from './inbox.json'
import others from './texts.json'

export { nb as dateLocale } from 'date-fns/locale/nb'

export const texts = { ...others, ...inbox }
