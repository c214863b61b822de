export { da as dateLocale } from 'date-fns/locale/da'
export { default as texts } from './texts.json'
