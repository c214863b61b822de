import inbox from './inbox.json'
import others from './texts.json'

export { ja as dateLocale } from 'date-fns/locale/ja'

export const texts = { ...others, ...inbox }
