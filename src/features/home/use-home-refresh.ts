import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent } from 'react'
import { dayNumber, startOfDay } from '#/domain/dates'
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

/** Keeps the home at today: when a person asks for it, and when a new day has begun meanwhile. */
export function useHomeRefresh(tab: HomeTabValue) {
  const store = useAppStore()
  const { dispatch, getState } = store
  const isFocused = useIsFocused()
  const selectedDay = useAppSelector(({ home }) => dayNumber(home.selectedDate))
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
    const wasAtToday = dayNumber(selectedDate) === dayNumber(currentDate)
    if (wasAtToday && dayNumber(currentDate) !== dayNumber(new Date())) refresh()
  })
  useEffect(() => {
    if (!isFocused) return
    followNewDay()
    return onAppForeground(inFront => {
      if (inFront) followNewDay()
    })
  }, [isFocused])

  useEffect(() => {
    if (!isFocused) return
    trackEvent({ eventName: EventNames.view_home_screen, data: { tab } })
    // From another day, a press on the Home tab leads back to today.
    if (selectedDay !== dayNumber(new Date())) dispatch(homeTabRefreshEnabled())
    return () => {
      dispatch(homeTabRefreshDisabled())
    }
  }, [dispatch, isFocused, tab, selectedDay])

  const answer = useEffectEvent(refresh)
  useEffect(() => {
    if (!isWanted) return
    answer()
    dispatch(shouldRefreshHomeTabUpdated(false))
  }, [dispatch, isWanted])

  return { refresh, isFocused }
}
