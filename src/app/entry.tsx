import 'react-native-gesture-handler'
import { registerRootComponent } from 'expo'
import { LogBox } from 'react-native'
import { enableFreeze } from 'react-native-screens'
import { setBackgroundMessaging } from '#/features/shell/background-push'
import { getSettledLanguage } from '#/localization/language-choice'
import { changeLanguage } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { serveMouseAndKeys } from '#/platform/desktop'
import { keepLaunchSplash } from '#/platform/launch-splash'
import { startBackButton } from './back-button'
import { startOutsideServices } from './launch/outside-services'
import { Root } from './root'

// Some routes have records or callbacks as parameters. This is safe, because the navigation state
// is never stored.
if (__DEV__) LogBox.ignoreLogs(['Non-serializable values were found in the navigation state'])

const page = new URLSearchParams(globalThis.location?.search).get('page')

// In development builds, `?page=kit` shows the UI components instead of the app.
if (__DEV__ && page === 'kit')
  import('./development/kit-page').then(({ default: Page }) => registerRootComponent(Page))
else {
  // Chromium reads the language before the page has loaded. If it is not the reader's, it offers to
  // translate the page.
  void changeLanguage(getSettledLanguage())
  inBackground(keepLaunchSplash(), 'keepLaunchSplash')
  startOutsideServices()
  setBackgroundMessaging()
  startBackButton()
  serveMouseAndKeys()
  enableFreeze(true)
  registerRootComponent(Root)
}
