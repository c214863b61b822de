export { fr as dateLocale } from 'date-fns/locale/fr'
export { default as texts } from './texts.json'
