import { createBottomTabNavigator } from '@react-navigation/bottom-tabs'
import { useEffect } from 'react'
import { core } from '#/data/core'
import { formatDateId } from '#/domain/dates'
import { useFixLineAuth } from '#/features/account/use-fix-line-auth'
import { useOnboardingStarter } from '#/features/onboarding/use-onboarding-starter'
import { useShell } from '#/features/shell/use-shell'
import { inBackground } from '#/platform/background'
import { kvStorage } from '#/platform/storage'
import { tabRoutes } from '#/services/navigation'
import type { RouteParamList } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { useAppDispatch, useAppSelector, useAppStore } from '#/store/hooks'
import { homeTabRefreshDisabled, shouldRefreshHomeTabUpdated } from '#/store/slices/navigation'
import { notificationAlertDismissed, notificationAlertShowed } from '#/store/slices/notification'
import { white } from '#/ui/colors'
import { RouteScreen } from './route-screen'
import { TabBar } from './tab-bar'
import { TabScene } from './tab-scene'
import { useOfflineStock } from './use-offline-stock'

const Tab = createBottomTabNavigator<RouteParamList>()

const SPAN_BETWEEN_LOOKS = 30_000
const FIRST_ACCESS_DATE_AFTER_HOME_NATIVE_BANNER_UPDATE =
  'firstAccessDateAfterHomeNativeBannerUpdate'

/** Regularly checks for unread notifications, for the dot on the Social tab. */
function useUnreadNotifications(): void {
  const dispatch = useAppDispatch()
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  useEffect(() => {
    if (!userUid) return
    const look = async () => {
      const latest = await core.notification.listLatest(userUid)
      const hasUnread = latest.some(({ visible, isRead }) => visible && !isRead)
      dispatch(hasUnread ? notificationAlertShowed() : notificationAlertDismissed())
    }
    const timer = setInterval(() => inBackground(look(), 'MainTabs'), SPAN_BETWEEN_LOOKS)
    return () => clearInterval(timer)
  }, [userUid, dispatch])
}

function useFirstAccessDate(): void {
  useEffect(() => {
    const key = FIRST_ACCESS_DATE_AFTER_HOME_NATIVE_BANNER_UPDATE
    if (!kvStorage.getString(key)) kvStorage.set(key, formatDateId(new Date()))
  }, [])
}

export function MainTabs() {
  const { dispatch, getState } = useAppStore()
  useUnreadNotifications()
  useFirstAccessDate()
  useFixLineAuth()
  // Comes before `useShell`, because it may have to close the questionnaire first.
  useOnboardingStarter()
  useShell()
  useOfflineStock()

  /** If Home shows another day, a press on its tab returns to today. */
  const returnToToday = (press: { preventDefault(): void }) => {
    if (!getState().navigation.isHomeTabRefreshEnabled) return
    press.preventDefault()
    dispatch(homeTabRefreshDisabled())
    dispatch(shouldRefreshHomeTabUpdated(true))
  }

  return (
    <Tab.Navigator
      screenOptions={{
        headerShown: false,
        sceneStyle: { backgroundColor: white },
        // After quick taps on two tabs, a frozen tab would stay on top of the selected one.
        freezeOnBlur: false,
      }}
      screenLayout={({ children }) => <TabScene>{children}</TabScene>}
      tabBar={props => <TabBar {...props} />}
    >
      {tabRoutes.map(name => (
        <Tab.Screen
          key={name}
          name={name}
          component={RouteScreen}
          listeners={name === RouteName.Home ? { tabPress: returnToToday } : undefined}
        />
      ))}
    </Tab.Navigator>
  )
}
