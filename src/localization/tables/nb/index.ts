export { nb as dateLocale } from 'date-fns/locale/nb'
export { default as texts } from './texts.json'
