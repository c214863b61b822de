export { vi as dateLocale } from 'date-fns/locale/vi'
export { default as texts } from './texts.json'
