import inbox from './inbox.json'
import others from './texts.json'

export { zhTW as dateLocale } from 'date-fns/locale/zh-TW'

export const texts = { ...others, ...inbox }
