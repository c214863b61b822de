import { registerRootComponent } from 'expo'
import { Root } from './root'

// While developing, `?page=kit` shows every piece of the kit instead of the app.
if (__DEV__ && globalThis.location?.search.includes('page=kit'))
  import('./development/kit-page').then(({ default: KitPage }) => registerRootComponent(KitPage))
else registerRootComponent(Root)
