export { pl as dateLocale } from 'date-fns/locale/pl'
export { default as texts } from './texts.json'
