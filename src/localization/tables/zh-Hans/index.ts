import inbox from './inbox.json'
import others from './texts.json'

export { zhCN as dateLocale } from 'date-fns/locale/zh-CN'

export const texts = { ...others, ...inbox }
