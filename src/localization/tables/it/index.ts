export { it as dateLocale } from 'date-fns/locale/it'
export { default as texts } from './texts.json'
