import inbox from './inbox.json'
import others from './texts.json'

export { da as dateLocale } from 'date-fns/locale/da'

export const texts = { ...others, ...inbox }
