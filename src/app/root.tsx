import { useEffect, useState } from 'react'
import { StyleSheet } from 'react-native'
import { GestureHandlerRootView } from 'react-native-gesture-handler'
import { Provider } from 'react-redux'
import { themePreference } from '#/assets/theme'
import { inBackground } from '#/platform/background'
import { setSystemTheme } from '#/platform/system-theme'
import { restartUnseen } from '#/platform/updates'
import { store } from '#/store/store'
import { ErrorBoundary } from './error-boundary'
import { prepare } from './launch/prepare'
import { wasOutdatedBeforeShown } from './outdated-run'
import { RootNavigation } from './root-navigation'
import { SplashScreen } from './splash-screen'

function VisibleRoot() {
  const [isPrepared, setIsPrepared] = useState(false)
  useEffect(() => {
    // From here on the phone also tells its present theme, not that of the script's start.
    setSystemTheme(themePreference)
    if (wasOutdatedBeforeShown()) return inBackground(restartUnseen(), 'restartUnseen')
    inBackground(
      prepare().finally(() => setIsPrepared(true)),
      'prepare',
    )
  }, [])

  return (
    <GestureHandlerRootView style={styles.root}>
      <Provider store={store}>
        <ErrorBoundary>{isPrepared ? <RootNavigation /> : <SplashScreen />}</ErrorBoundary>
      </Provider>
    </GestureHandlerRootView>
  )
}

/** The system may start the app without a window, to take in a message: then nothing runs but that. */
export const Root = ({ isHeadless = false }) => (isHeadless ? null : <VisibleRoot />)

const styles = StyleSheet.create({ root: { flex: 1 } })
