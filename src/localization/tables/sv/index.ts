import inbox from './inbox.json'
import others from './texts.json'

export { sv as dateLocale } from 'date-fns/locale/sv'

export const texts = { ...others, ...inbox }
