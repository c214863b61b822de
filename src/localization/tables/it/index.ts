import inbox from './inbox.json'
import others from './texts.json'

export { it as dateLocale } from 'date-fns/locale/it'

export const texts = { ...others, ...inbox }
