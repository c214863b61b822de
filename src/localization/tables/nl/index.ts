export { nl as dateLocale } from 'date-fns/locale/nl'
export { default as texts } from './texts.json'
