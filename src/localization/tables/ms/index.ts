export { ms as dateLocale } from 'date-fns/locale/ms'
export { default as texts } from './texts.json'
