import inbox from './inbox.json'
import others from './texts.json'

export { id as dateLocale } from 'date-fns/locale/id'

export const texts = { ...others, ...inbox }
