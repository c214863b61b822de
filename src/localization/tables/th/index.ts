export { th as dateLocale } from 'date-fns/locale/th'
export { default as texts } from './texts.json'
