/*
 * Runs Home's secondary start-up work from one component that renders nothing. StartUp calls its
 * hooks unconditionally on each render, and every hook defined here acts in an effect that returns
 * a cleanup. The goal report and the removal of invalid routines wait on timers, while the
 * statistics subscription waits for the achievements status in the store. Unmounting StartUp
 * therefore cancels a timer that has not fired yet and ends the subscription.
 */
import { useEffect } from 'react'
import { core } from '#/data/core'
import { formatDateId } from '#/domain/dates'
import { useAccRetrospectSuccessCount } from '#/features/traffic-lights/badges/use-acc-retrospect-success-count'
import { useBadge } from '#/features/traffic-lights/badges/use-badge'
import { useAchievements } from '#/features/traffic-lights/stamps/use-achievements'
import { useGreenLightStreak } from '#/features/traffic-lights/streak/use-green-light-streak'
import { inBackground } from '#/platform/background'
import { kvStorage } from '#/platform/storage'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { statisticsUpdated } from '#/store/slices/statistics'
import { StateStatus } from '#/store/status'
import { useChallengeRoutineCompleteModal } from './challenge-complete-modal'
import { useInAppReviewAfter7Days } from './in-app-review-modal'
import { useJapanUserAppReview } from './japan-user-app-review'
import { useSystemFontScaleConfirm } from './system-font-scale-modal'
import { useGuestReminder } from './use-guest-reminder'
import { useHabitGroupDetailOnboardingModal } from './use-habit-group-detail-onboarding-modal'
import { useInAppReview } from './use-in-app-review'
import { useOnlineStatus } from './use-online-status'
import { useReactivationModal } from './use-reactivation-modal'
import { useRoutineTimerIntroduction } from './use-routine-timer-introduction'

const GOAL_DELAY = 1_000
const CLEAN_UP_DELAY = 10_000
const HOME_GOAL_UPDATE_DATE = 'HOME_GOAL_UPDATE_DATE'

/** Reports a pinned goal to analytics once a day. */
function usePinnedGoalEvent(): void {
  const goals = useAppSelector(({ goal }) => goal.goals)
  useEffect(() => {
    // Each change of the goals restarts this second, so a burst of updates while the goals load
    // leads to one check, made on the last list.
    const timer = setTimeout(() => {
      const today = formatDateId(new Date())
      const isPinned = goals.some(({ isSelected }) => isSelected)
      // The day is stored only after a report, so a visit without a pinned goal does not use up
      // the day: pinning one later still gets reported.
      if (!isPinned || kvStorage.getString(HOME_GOAL_UPDATE_DATE) === today) return
      trackEvent({ eventName: EventNames.view_home_goal })
      kvStorage.set(HOME_GOAL_UPDATE_DATE, today)
    }, GOAL_DELAY)
    return () => clearTimeout(timer)
  }, [goals])
}

/** Loads the person's counters, which the stamps depend on. */
function useStatistics(): void {
  const dispatch = useAppDispatch()
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  const hasStamps = useAppSelector(({ achievements }) => achievements.status)
  useEffect(() => {
    // This holds the load status rather than a boolean, so it is compared with Fulfilled. Before
    // that the effect does nothing, and it runs again when the status changes.
    if (!userUid || hasStamps !== StateStatus.Fulfilled) return
    // What onList returns becomes the effect's cleanup, so a change of user ends the old
    // subscription before a new one starts.
    return core.statistics.onList(counters => dispatch(statisticsUpdated(counters)), { userUid })
  }, [dispatch, userUid, hasStamps])
}

/**
 * Starts both deletions once per mount, without waiting for one before the other. Leaving within
 * the ten seconds cancels both; after that the calls run on, even if Home is gone.
 */
function useClearInvalidRoutine(): void {
  useEffect(() => {
    const timer = setTimeout(() => {
      inBackground(core.functions.deleteInvalidRoutine(), 'deleteInvalidRoutine')
      inBackground(core.functions.deleteInvalidRoutineGroup(), 'deleteInvalidRoutineGroup')
    }, CLEAN_UP_DELAY)
    return () => clearTimeout(timer)
  }, [])
}

/**
 * Tasks that Home starts besides loading the table, each with its own delay. They are in a
 * separate component so that their state changes do not re-render the screen.
 */
export function StartUp(): null {
  useRoutineTimerIntroduction()
  useHabitGroupDetailOnboardingModal()
  useGuestReminder()
  useInAppReviewAfter7Days()
  useSystemFontScaleConfirm()
  usePinnedGoalEvent()
  useReactivationModal()
  useOnlineStatus()
  useGreenLightStreak()
  useBadge()
  useAchievements()
  useStatistics()
  useAccRetrospectSuccessCount()
  useInAppReview()
  useClearInvalidRoutine()
  useChallengeRoutineCompleteModal()
  useJapanUserAppReview()
  return null
}
