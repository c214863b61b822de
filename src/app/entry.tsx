import 'react-native-gesture-handler'
import { registerRootComponent } from 'expo'
import { enableFreeze } from 'react-native-screens'
import { keepLaunchSplash } from '#/platform/launch-splash'
import { startOutsideServices } from './launch/outside-services'
import { Root } from './root'

// While developing, `?page=kit` shows every piece of the kit instead of the app.
if (__DEV__ && globalThis.location?.search.includes('page=kit'))
  import('./development/kit-page').then(({ default: KitPage }) => registerRootComponent(KitPage))
else {
  void keepLaunchSplash()
  startOutsideServices()
  enableFreeze(true)
  registerRootComponent(Root)
}
