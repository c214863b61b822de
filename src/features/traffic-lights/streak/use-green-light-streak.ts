/*
 * Decides on Home when to open the streak screen, and keeps the data it needs up to date. A green
 * day first holds back the milestone dialog, then waits for a streak and for a quiet Home, and
 * only then opens the screen after a short delay. Next to this, the used shields are loaded again
 * whenever the profile shows that the cloud may have used one.
 */
import { useIsFocused } from '@react-navigation/native'
import equal from 'fast-deep-equal'
import { atom, useAtomValue } from 'jotai'
import { useEffect } from 'react'
import { core } from '#/data/core'
import { dayNumber } from '#/domain/dates'
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import { inBackground } from '#/platform/background'
import { kvStorage } from '#/platform/storage'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { drawnEntryAtom } from '#/services/modality'
import { navigateTo } from '#/services/navigation'
import { GreenLightStreakEnterRoute } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { useAppSelector, useAppStore } from '#/store/hooks'
import type { RootState } from '#/store/reducers'
import { usedStreakShieldInfosFetched } from '#/store/slices/traffic-light'
import { holdBackGreenCountMilestone, useGreenCountMilestone } from './green-count-milestone'
import { isCelebrationDue, markCelebrated, SHOULD_RENDER_GREEN_LIGHT_STREAK } from './marks'
import { useStreakCounts } from './use-streak-counts'

const OPEN_DELAY = 300

/**
 * Only dialogs that are dismissed by interaction hold the screen back. With no entry the result is
 * false.
 */
const isDialogShownAtom = atom(get => get(drawnEntryAtom)?.dismiss === 'interaction')

/**
 * Both onboarding flags must be set. A value stored on the device, even false, takes precedence
 * over the flag in the store, which counts only if nothing is stored.
 */
function isGreenDayToCelebrate({ home, trafficLight, user }: RootState): boolean {
  const today = dayNumber(home.currentDate)
  const light = trafficLight.trafficLights.find(({ date }) => dayNumber(date) === today)
  const flags = user.profile?.interactionFlag
  if (light?.light !== TrafficLightColor.green) return false
  if (!flags?.habitShoppingOnboardingComplete || !flags.habitTableOnboardingComplete) return false
  return (
    kvStorage.getBoolean(SHOULD_RENDER_GREEN_LIGHT_STREAK) ??
    trafficLight.shouldNavigateToGreenLightStreak
  )
}

/** Waits until no other screen, dialog or memo form covers Home. */
function useCelebration(): void {
  const today = useAppSelector(({ home }) => home.currentDate)
  const isGreen = useAppSelector(isGreenDayToCelebrate)
  const hasStreak = useStreakCounts().streak > 0
  const isFocused = useIsFocused()
  const isDialogShown = useAtomValue(isDialogShownAtom)
  const isRecording = useAppSelector(({ home }) => Boolean(home.homeMemo ?? home.selectedInfo))
  const isQuiet = isFocused && !isDialogShown && !isRecording
  // Each tap restarts the delay. Otherwise the screen would open under the next tap.
  const records = useAppSelector(({ routineRecord }) => routineRecord.rawRoutineRecords)
  const todos = useAppSelector(({ todo }) => todo.todos)

  // biome-ignore lint/correctness/useExhaustiveDependencies: each change restarts the delay
  useEffect(() => {
    if (!isGreen || !isCelebrationDue(today)) return
    // Comes before the checks for streak and quiet, so that a new total cannot open the milestone
    // dialog while the streak screen is still waiting for its turn.
    holdBackGreenCountMilestone()
    if (!hasStreak || !isQuiet) return
    // The day is marked inside the timer. If a tap or a dialog cancels the timer, the day is still
    // due and the next run tries again.
    const timer = setTimeout(() => {
      markCelebrated(today)
      const from = GreenLightStreakEnterRoute.cell
      navigateTo(RouteName.FromCellGreenLightStreak, { from })
      trackEvent({ eventName: EventNames.view_green_light_streak_page, data: { from } })
    }, OPEN_DELAY)
    return () => clearTimeout(timer)
  }, [isGreen, today, hasStreak, isQuiet, records, todos])
}

function useUsedShields(): void {
  const { dispatch, getState } = useAppStore()
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  const shields = useAppSelector(({ user }) => user.profile?.shieldGreenLightStreakCount)
  const lastDay = useAppSelector(({ user }) => user.profile?.lastCountedGreenDay)

  // biome-ignore lint/correctness/useExhaustiveDependencies: the cloud changes these when it uses a shield
  useEffect(() => {
    if (!userUid) return
    // The cleanup clears this flag, so an answer that arrives after the person or the counts have
    // changed cannot overwrite newer data.
    let isLatest = true
    const load = async () => {
      const used = await core.usedStreakShieldInfo.getLatestTwo(userUid)
      // The state is read after the wait, to compare with what is stored now. Equal data is not
      // dispatched, because a new array would make the week row build its days again.
      if (isLatest && !equal(used, getState().trafficLight.usedStreakShieldInfos))
        dispatch(usedStreakShieldInfosFetched(used))
    }
    inBackground(load(), 'loadUsedShields')
    return () => {
      isLatest = false
    }
  }, [dispatch, getState, userUid, shields, lastDay])
}

/** Opens the streak screen when today turns green, and preloads its data. Used by Home. */
export function useGreenLightStreak(): void {
  // Must stay ahead of useGreenCountMilestone. Effects run in the order of the hooks, so if the
  // light and the total change in the same render, the watch is off before the total is checked.
  useCelebration()
  useUsedShields()
  useGreenCountMilestone()
}
