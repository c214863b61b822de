import inbox from './inbox.json'
import others from './texts.json'

export { fr as dateLocale } from 'date-fns/locale/fr'

export const texts = { ...others, ...inbox }
