/*
 * Returns a callback that opens Home, optionally for another person or on a given day. It prepares
 * the store first and navigates last, so Home opens on state that is already reset. For another
 * person, the reset happens at once, while the start of their week follows when their profile has
 * loaded.
 */
import { core } from '#/data/core'
import { getHomeWeekStartDate, startOfDay } from '#/domain/dates'
import { inBackground } from '#/platform/background'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import type { AppStore } from '#/store/create-store'
import { useAppStore } from '#/store/hooks'
import { dailyRetrospectsCleaned } from '#/store/slices/daily-retrospect'
import { homeWeekStartDateChanged, loadingHomeTablePanelStarted } from '#/store/slices/home'
import { shouldRefreshHomeTabUpdated } from '#/store/slices/navigation'
import { routinesCleaned } from '#/store/slices/routine'
import { routineRecordsCleaned } from '#/store/slices/routine-record'
import { routineRecordTemplatesCleaned } from '#/store/slices/routine-record-template'
import { trafficLightsCleaned } from '#/store/slices/traffic-light'
import { showDay } from './header/use-visible-day'

interface HomeOptions {
  /** Default: the signed-in person. */
  userUid?: string
  /** Returns to today. Set this to false if you pass a date. */
  shouldRefresh?: boolean
  selectedDate?: Date
}

/**
 * Everything before the `await` runs synchronously inside the call, so the previous person's rows
 * are gone before `navigateTo` runs.
 */
async function enterOtherHome({ dispatch }: AppStore, userUid: string): Promise<void> {
  dispatch(loadingHomeTablePanelStarted())
  dispatch(routinesCleaned())
  dispatch(routineRecordTemplatesCleaned())
  dispatch(routineRecordsCleaned())
  dispatch(trafficLightsCleaned())
  dispatch(dailyRetrospectsCleaned())
  const { weekStartsOn } = await core.user.getById(userUid)
  dispatch(homeWeekStartDateChanged(getHomeWeekStartDate(weekStartsOn)))
}

export function useNavigateToHome() {
  const store = useAppStore()
  return (options: HomeOptions = {}): void => {
    const { userUid, shouldRefresh = true } = options
    if (shouldRefresh) store.dispatch(shouldRefreshHomeTabUpdated(true))
    // Without a loaded profile, any given `userUid` counts as another person.
    if (userUid && userUid !== store.getState().user.profile?.userUid)
      inBackground(enterOtherHome(store, userUid), 'enterOtherHome')
    // The `in` check separates a missing key from an undefined value: `{ selectedDate: undefined
    // }` shows today, while `{}` skips this step.
    if ('selectedDate' in options) showDay(store, startOfDay(options.selectedDate ?? new Date()))
    navigateTo(RouteName.Home)
  }
}
