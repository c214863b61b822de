export { es as dateLocale } from 'date-fns/locale/es'
export { default as texts } from './texts.json'
