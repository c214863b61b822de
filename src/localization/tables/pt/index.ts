import inbox from './inbox.json'
import others from './texts.json'

export { pt as dateLocale } from 'date-fns/locale/pt'

export const texts = { ...others, ...inbox }
