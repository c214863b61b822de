export { id as dateLocale } from 'date-fns/locale/id'
export { default as texts } from './texts.json'
