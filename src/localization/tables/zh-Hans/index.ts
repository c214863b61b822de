export { zhCN as dateLocale } from 'date-fns/locale/zh-CN'
export { default as texts } from './texts.json'
