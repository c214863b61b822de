import inbox from './inbox.json'
import others from './texts.json'

export { es as dateLocale } from 'date-fns/locale/es'

export const texts = { ...others, ...inbox }
