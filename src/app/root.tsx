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
    // This also makes the system report its current theme from now on, not the one at the start.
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

/** Renders nothing if the system has started the app without a window to receive a message. */
export const Root = ({ isHeadless = false }) => (isHeadless ? null : <VisibleRoot />)

const styles = StyleSheet.create({ root: { flex: 1 } })
