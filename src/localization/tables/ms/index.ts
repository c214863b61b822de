import inbox from './inbox.json'
import others from './texts.json'

export { ms as dateLocale } from 'date-fns/locale/ms'

export const texts = { ...others, ...inbox }
