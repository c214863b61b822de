import type { BottomTabNavigationProp } from '@react-navigation/bottom-tabs'
import { type ParamListBase, useIsFocused, useNavigation } from '@react-navigation/native'
import { useEffect, useEffectEvent } from 'react'
import { addDays, dayNumber, startOfDay } from '#/domain/dates'
import type { HomeTabValue } from '#/domain/enums'
import { onAppForeground } from '#/platform/app-state'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { currentDateUpdate } from '#/store/slices/home'
import {
  homeTabRefreshDisabled,
  homeTabRefreshEnabled,
  shouldRefreshHomeTabUpdated,
  shouldRefreshPeerListUpdated,
} from '#/store/slices/navigation'
import { showDay } from './header/use-visible-day'

const MINUTE = 60_000

/** Calls at midnight and once a minute: timers stand still while a computer sleeps. */
function watchClock(check: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>
  const schedule = () => {
    const untilMidnight = addDays(startOfDay(new Date()), 1).getTime() - Date.now()
    timer = setTimeout(
      () => {
        schedule()
        check()
      },
      Math.min(MINUTE, untilMidnight),
    )
  }
  schedule()
  return () => clearTimeout(timer)
}

/** Keeps the home at today: when a person asks for it, and when a new day has begun meanwhile. */
export function useHomeRefresh(tab: HomeTabValue) {
  const store = useAppStore()
  const { dispatch, getState } = store
  const isFocused = useIsFocused()
  const selectedDay = useAppSelector(({ home }) => dayNumber(home.selectedDate))
  const currentDay = useAppSelector(({ home }) => dayNumber(home.currentDate))
  const hasMemo = useAppSelector(({ home }) => home.homeMemo?.autoFocus === true)
  const tabs = useNavigation<BottomTabNavigationProp<ParamListBase>>()
  const isWanted = useAppSelector(({ navigation }) => navigation.shouldRefreshHomeTab)

  const refresh = () => {
    const today = startOfDay(new Date())
    dispatch(currentDateUpdate(today))
    showDay(store, today)
    dispatch(shouldRefreshPeerListUpdated(true))
  }

  /** Who left the app at today's table finds today's again, and no longer yesterday's. */
  const followNewDay = useEffectEvent(() => {
    const { currentDate, selectedDate } = getState().home
    if (dayNumber(currentDate) === dayNumber(new Date())) return
    if (dayNumber(selectedDate) === dayNumber(currentDate)) refresh()
    else dispatch(currentDateUpdate(startOfDay(new Date())))
  })
  useEffect(() => {
    // A memo that is being written keeps its day until it is closed.
    if (!isFocused || hasMemo) return
    followNewDay()
    const stops = [
      watchClock(() => followNewDay()),
      tabs.addListener('tabPress', () => followNewDay()),
      onAppForeground(inFront => {
        if (inFront) followNewDay()
      }),
    ]
    return () => {
      for (const stop of stops) stop()
    }
  }, [tabs, isFocused, hasMemo])

  useEffect(() => {
    if (!isFocused) return
    trackEvent({ eventName: EventNames.view_home_screen, data: { tab } })
    // From another day, a press on the Home tab leads back to today.
    if (selectedDay !== currentDay) dispatch(homeTabRefreshEnabled())
    return () => {
      dispatch(homeTabRefreshDisabled())
    }
  }, [dispatch, isFocused, tab, selectedDay, currentDay])

  const answer = useEffectEvent(refresh)
  useEffect(() => {
    if (!isWanted) return
    answer()
    dispatch(shouldRefreshHomeTabUpdated(false))
  }, [dispatch, isWanted])

  return { refresh, isFocused }
}
