export { de as dateLocale } from 'date-fns/locale/de'
export { default as texts } from './texts.json'
