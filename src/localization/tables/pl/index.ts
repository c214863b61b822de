import inbox from './inbox.json'
import others from './texts.json'

export { pl as dateLocale } from 'date-fns/locale/pl'

export const texts = { ...others, ...inbox }
