export { ja as dateLocale } from 'date-fns/locale/ja'
export { default as texts } from './texts.json'
