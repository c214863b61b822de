import inbox from './inbox.json'
import others from './texts.json'

export { de as dateLocale } from 'date-fns/locale/de'

export const texts = { ...others, ...inbox }
