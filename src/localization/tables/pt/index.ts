export { pt as dateLocale } from 'date-fns/locale/pt'
export { default as texts } from './texts.json'
