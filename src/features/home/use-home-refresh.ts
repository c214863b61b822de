import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent } from 'react'
import { dayNumber } from '#/domain/dates'
import type { HomeTabValue } from '#/domain/enums'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { useAppSelector, useAppStore } from '#/store/hooks'
import {
  homeTabRefreshDisabled,
  homeTabRefreshEnabled,
  shouldRefreshHomeTabUpdated,
  shouldRefreshPeerListUpdated,
} from '#/store/slices/navigation'
import { showDay } from './header/use-visible-day'

/** Returns Home to today when the person asks for it or a new day has begun. */
export function useHomeRefresh(tab: HomeTabValue) {
  const store = useAppStore()
  const { dispatch, getState } = store
  const isFocused = useIsFocused()
  const selectedDay = useAppSelector(({ home }) => dayNumber(home.selectedDate))
  const currentDay = useAppSelector(({ home }) => dayNumber(home.currentDate))
  // While a memo is being written, Home stays on its day.
  const isBehind = useAppSelector(({ home }) => home.isBehind && home.homeMemo?.autoFocus !== true)
  const isWanted = useAppSelector(({ navigation }) => navigation.shouldRefreshHomeTab)
  const isDue = isWanted || (isBehind && isFocused)

  const refresh = () => {
    showDay(store, getState().home.currentDate)
    dispatch(shouldRefreshPeerListUpdated(true))
  }

  useEffect(() => {
    if (!isFocused) return
    trackEvent({ eventName: EventNames.view_home_screen, data: { tab } })
    // If another day is selected, a press on the Home tab returns to today.
    if (selectedDay !== currentDay) dispatch(homeTabRefreshEnabled())
    return () => {
      dispatch(homeTabRefreshDisabled())
    }
  }, [dispatch, isFocused, tab, selectedDay, currentDay])

  const answer = useEffectEvent(refresh)
  useEffect(() => {
    if (!isDue) return
    answer()
    dispatch(shouldRefreshHomeTabUpdated(false))
  }, [dispatch, isDue])

  return { refresh, isFocused }
}
