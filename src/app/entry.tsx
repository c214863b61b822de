import 'react-native-gesture-handler'
import { registerRootComponent } from 'expo'
import type { ComponentType } from 'react'
import { LogBox } from 'react-native'
import { enableFreeze } from 'react-native-screens'
import { setBackgroundMessaging } from '#/features/shell/background-push'
import { inBackground } from '#/platform/background'
import { serveMouseAndKeys } from '#/platform/desktop'
import { keepLaunchSplash } from '#/platform/launch-splash'
import { startBackButton } from './back-button'
import { startOutsideServices } from './launch/outside-services'
import { Root } from './root'

/** While developing, `?page=kit` shows every piece of the kit instead of the app, and so on. */
const developmentPages: Record<string, () => Promise<{ default: ComponentType }>> = __DEV__
  ? {
      kit: () => import('./development/kit-page'),
      table: () => import('./development/table-page'),
    }
  : {}
// Routes carry records and callbacks on purpose: the navigator's state is never stored.
if (__DEV__) LogBox.ignoreLogs(['Non-serializable values were found in the navigation state'])

const page = new URLSearchParams(globalThis.location?.search).get('page') ?? ''

if (Object.hasOwn(developmentPages, page))
  developmentPages[page]().then(({ default: Page }) => registerRootComponent(Page))
else {
  inBackground(keepLaunchSplash(), 'keepLaunchSplash')
  startOutsideServices()
  setBackgroundMessaging()
  startBackButton()
  serveMouseAndKeys()
  enableFreeze(true)
  registerRootComponent(Root)
}
