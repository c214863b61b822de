/*
 * Builds the app's stack of screens from whether an update is needed, whether the launch is still
 * going on and whether somebody is signed in. When one of these changes, screens are added or
 * removed, and React Navigation leaves a route that no longer exists, so nothing here navigates by
 * hand. Two capped waits limit how long missing data can hold the splash screen. The current
 * route's name goes into a shared atom, and a change of it triggers the check for code updates.
 */
import { DefaultTheme, NavigationContainer } from '@react-navigation/native'
import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
} from '@react-navigation/native-stack'
import { useAtomValue, useSetAtom } from 'jotai'
import { useEffect, useState } from 'react'
import { Dimensions, Platform, StatusBar } from 'react-native'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { takeInitialState } from '#/features/shell/page-places'
import { useAppLink } from '#/features/shell/use-app-link'
import { useDynamicLinks } from '#/features/shell/use-dynamic-links'
import { useMessaging } from '#/features/shell/use-messaging'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { datadog } from '#/platform/analytics-clients'
import { inBackground } from '#/platform/background'
import { catchFocus } from '#/platform/lost-focus'
import { currentRouteNameAtom } from '#/services/current-route'
import { navigationRef, tabRoutes } from '#/services/navigation'
import type { RouteParamList } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { ConfettiCannon, confettiRef } from '#/ui/celebration'
import { isLightTheme, navigationTheme, white } from '#/ui/colors'
import { useAccessibilityInfo } from '#/ui/reduced-motion'
import { useWindowSizeUpdates } from '#/ui/window-size'
import { headerOptions } from './headers'
import { useAppInitializer } from './launch/use-app-initializer'
import { MainTabs } from './main-tabs'
import { CoveredScreens, ModalityProvider } from './modality-provider'
import { NeedUpdateScreen } from './need-update-screen'
import { RouteScreen } from './route-screen'
import { SplashScreen } from './splash-screen'
import { tabs } from './tab-bar'
import { useCodePush } from './use-code-push'
import { useDay } from './use-day'
import { useDeveloperSwitches } from './use-developer-switches'
import { useForeground } from './use-foreground'
import { useLiveData } from './use-live-data'
import { useLocale } from './use-locale'

/**
 * The two extra names are not in `RouteName`, so `mainRoutes` cannot pick them up, and they take
 * no parameters.
 */
const Stack = createNativeStackNavigator<
  RouteParamList & { needUpdate: undefined; authSplash: undefined }
>()

/**
 * Registered only while nobody is signed in. They must stay out of `mainRoutes`, because React
 * Navigation rejects two screens of the same name in one navigator.
 */
const introRoutes = [RouteName.Intro, RouteName.IntroSignIn]
/** Route names without a screen, which occur in messages or are reserved for them. */
const withoutScreen = [
  RouteName.RecommendRoutineTheme,
  RouteName.RecommendRoutineSet,
  RouteName.WeeklyRetrospectMemo,
  RouteName.DebugMessages,
  RouteName.RequestAppTrackingTransparency,
]
/**
 * A new `RouteName` lands here by itself. If it has no entry in `screens`, `RouteScreen` shows its
 * error after 10 seconds, so such names belong in `withoutScreen`.
 */
const mainRoutes = Object.values(RouteName).filter(
  name => ![...introRoutes, ...tabRoutes, ...withoutScreen].includes(name),
)

/**
 * Used where a route is opened without these parameters. Parameters given on opening take
 * precedence.
 */
const initialParams: { [Name in RouteName]?: RouteParamList[Name] } = {
  [RouteName.CounselOnboardingQuestion]: { questionId: 1 },
  [RouteName.CounselOnboardingTargetQuestion]: { questionId: 1 },
}

/**
 * Both limits count from the same first render. If nobody is signed in, accounts are ready after 1
 * second and the experiments never arrive, the start ends after 2 seconds. If the accounts never
 * become ready either, it ends after 10.
 */
const LONGEST_START = 10_000
const LONGEST_WAIT_FOR_EXPERIMENTS = 2_000

/** Returns `isWaiting`, but false after the given time. */
function useWaitAtMost(milliseconds: number, isWaiting: boolean): boolean {
  const [isOver, setIsOver] = useState(false)
  useEffect(() => {
    if (!isWaiting) return
    const timer = setTimeout(() => setIsOver(true), milliseconds)
    return () => {
      clearTimeout(timer)
      // Gives the next wait its full time. Without the reset, a second wait would count as over
      // from its first render.
      setIsOver(false)
    }
  }, [isWaiting, milliseconds])
  return isWaiting && !isOver
}

/** A tab's own title would be its route's name, which is Korean. */
function formatPageTitle(options?: object, route?: { name: string }): string {
  const tab = tabs[route?.name ?? '']
  const title = tab ? t(tab.label) : (options as NativeStackNavigationOptions | undefined)?.title
  // Drops an empty title together with its separator, so a screen with `passing` shows the app's
  // name alone.
  return [title, 'Dayvantor'].filter(Boolean).join(' · ')
}

/** The app handles URLs itself (`back-button.ts`, `services/addresses.ts`). */
const withoutLinking = { enabled: false, prefixes: [] }

/** In a browser there are no insets. Without this, the first frame would be empty. */
const initialMetrics =
  Platform.OS === 'web'
    ? {
        insets: { top: 0, bottom: 0, left: 0, right: 0 },
        frame: { x: 0, y: 0, ...Dimensions.get('window') },
      }
    : null

const passing = { headerShown: false, animation: 'none', title: '' } as const

export function RootNavigation() {
  const { isAuthInitialized, needUpdate } = useAppInitializer()
  useDay()
  useCodePush()
  useLocale()
  useLiveData()
  useForeground()
  useWindowSizeUpdates()
  useDeveloperSwitches()
  useMessaging()
  useAccessibilityInfo()
  useDynamicLinks()
  useAppLink()

  const language = useAtomValue(languageAtom)
  const setCurrentRouteName = useSetAtom(currentRouteNameAtom)
  const isSignedIn = useAppSelector(({ user }) => Boolean(user.profile?.userUid))
  const isHomeInitialized = useAppSelector(({ home }) => home.isHomeInitialized)
  const isExperimentInitialized = useAppSelector(({ sandbox }) => sandbox.isExperimentInitialized)
  // Experiments only affect newcomers, so a signed-in person does not wait for them.
  const awaitsExperiments = useWaitAtMost(LONGEST_WAIT_FOR_EXPERIMENTS, !isExperimentInitialized)
  // Can become true again after the launch: when somebody signs in and Home is not initialized
  // yet, the splash screen returns. If the condition changes but stays true throughout, the timer
  // keeps running and does not start anew.
  const isStarting = useWaitAtMost(
    LONGEST_START,
    isSignedIn ? !isHomeInitialized : !isAuthInitialized || awaitsExperiments,
  )

  const store = useAppStore()
  // Decided in the first render only, since the container reads its initial state just once, when
  // it mounts. During a start it has to be undefined, so that the stack opens on the splash
  // screen.
  const [initialState] = useState(() => (isStarting ? undefined : takeInitialState(store)))

  // A change of parameters also gets here. The atom then keeps its value, but the view is started
  // again.
  const noteRoute = () => {
    const name = navigationRef.getCurrentRoute()?.name ?? null
    setCurrentRouteName(name)
    if (name) inBackground(datadog.startView(name), 'datadog.startView')
  }

  // Without an initial state, the stack opens on the first registered screen, so the order
  // matters: splash screen, intro, main routes. When the splash screen is removed and no other
  // route is left, the same rule picks the next screen.
  return (
    <SafeAreaProvider initialMetrics={initialMetrics}>
      <NavigationContainer
        ref={navigationRef}
        theme={navigationTheme ?? DefaultTheme}
        initialState={initialState}
        linking={withoutLinking}
        documentTitle={{ formatter: formatPageTitle }}
        // If the cache is complete, the app starts on Home without a state change.
        onReady={noteRoute}
        onStateChange={() => {
          noteRoute()
          catchFocus()
        }}
      >
        <StatusBar
          barStyle={isLightTheme ? 'dark-content' : 'light-content'}
          backgroundColor={white}
        />
        <Stack.Navigator
          screenOptions={headerOptions(language, isSignedIn)}
          layout={({ children }) => <CoveredScreens>{children}</CoveredScreens>}
        >
          {needUpdate ? (
            <Stack.Screen name="needUpdate" component={NeedUpdateScreen} options={passing} />
          ) : (
            <>
              {isStarting && (
                <Stack.Screen name="authSplash" component={SplashScreen} options={passing} />
              )}
              {!isSignedIn &&
                introRoutes.map(name => (
                  <Stack.Screen key={name} name={name} component={RouteScreen} />
                ))}
              {/* Changing the key removes the group's routes from the history. */}
              <Stack.Group navigationKey={isSignedIn ? 'auth' : 'not-auth'}>
                {mainRoutes.map(name => (
                  <Stack.Screen
                    key={name}
                    name={name}
                    component={name === RouteName.Main ? MainTabs : RouteScreen}
                    initialParams={initialParams[name]}
                  />
                ))}
              </Stack.Group>
            </>
          )}
        </Stack.Navigator>
        <ModalityProvider />
        <ConfettiCannon slot={confettiRef} fallDuration={2_000} />
      </NavigationContainer>
    </SafeAreaProvider>
  )
}
