import inbox from './inbox.json'
import others from './texts.json'

export { nl as dateLocale } from 'date-fns/locale/nl'

export const texts = { ...others, ...inbox }
