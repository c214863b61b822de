import inbox from './inbox.json'
import others from './texts.json'

export { th as dateLocale } from 'date-fns/locale/th'

export const texts = { ...others, ...inbox }
