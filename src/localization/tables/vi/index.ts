import inbox from './inbox.json'
import others from './texts.json'

export { vi as dateLocale } from 'date-fns/locale/vi'

export const texts = { ...others, ...inbox }
