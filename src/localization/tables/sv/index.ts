export { sv as dateLocale } from 'date-fns/locale/sv'
export { default as texts } from './texts.json'
