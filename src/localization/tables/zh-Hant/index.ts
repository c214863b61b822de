export { zhTW as dateLocale } from 'date-fns/locale/zh-TW'
export { default as texts } from './texts.json'
