/*
 * Creates a routine from the form and then decides where the user goes. The create function builds
 * the routine from the values and the store's choices, stores it, and only then raises counters
 * and sends analytics. After that, copies and recommendations leave by one path and other new
 * routines by another. Each path ends in going back or in opening Home.
 */
import { useState } from 'react'
import { dayNumber, isAfterThisWeek } from '#/domain/dates'
import { RecurrenceFrequency } from '#/domain/enums'
import type { UserProfile } from '#/domain/people/user-profile'
import { parseRecurrenceDay } from '#/domain/routines/recurrence-day'
import { isTimeStampRoutine, isTrackRoutine } from '#/domain/routines/routine-variant'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import { warnIfMuted } from '#/features/routine-editing/alarm/warn-if-muted'
import {
  announceStart,
  greet,
  ROUTINE_CREATION_SUCCESS_MESSAGES as MESSAGES,
} from '#/features/routine-editing/creation-toasts'
import { guideThroughSkips } from '#/features/routine-editing/recurrence/recurrence-help'
import { t } from '#/localization/translation'
import { notify } from '#/services/modality'
import { goBack } from '#/services/navigation'
import { RoutineFormMode } from '#/services/route-params'
import { useAppStore } from '#/store/hooks'
import { raiseFlag } from '#/store/raise-flag'
import { type CreateRoutinePayload, routineCreated } from '#/store/slices/routine'
import { countSettings } from './counters'
import { getNewRoutine } from './new-routine'
import { trackNewRoutine, trackSuggestion } from './tracking'
import type { RoutineFormParams, RoutineFormValues } from './values'

/** True if the routine starts today but is not due today, so that Home has no row for it yet. */
const isNotForToday = (routine: CreateRoutinePayload): boolean =>
  dayNumber(routine.startDate) === dayNumber(new Date()) &&
  routine.recurrenceFrequency === RecurrenceFrequency.Weekly &&
  routine.recurrenceTimes === null &&
  !routine.recurrenceDay.includes(parseRecurrenceDay(new Date().getDay()))

export function useCreateRoutine(params: RoutineFormParams, values: RoutineFormValues) {
  const { routedRoutineFormMode: mode, routedRoutineVariant, routineRecordTemplate } = params
  const store = useAppStore()
  const navigateToHome = useNavigateToHome()
  // Never set back to false, because the form is left after a creation.
  const [isCreated, setIsCreated] = useState(false)

  const leaveNewRoutine = (created: CreateRoutinePayload, profile: UserProfile) => {
    const { startDate, isSecret } = created
    // The guide runs only for routines with a number of times, since && stops before the call for
    // others. If it returns true, no greeting is shown over it.
    const isGuided = created.recurrenceTimes !== null && guideThroughSkips()
    // Home is opened only if the routine can be seen there soon. One that starts today but is due
    // on other days just closes the form, and one that starts after this week gets a message with
    // its start date first.
    if (isGuided || isNotForToday(created)) goBack()
    else if (isAfterThisWeek(startDate, profile)) {
      announceStart(startDate)
      goBack()
    } else {
      greet(isSecret ? MESSAGES.Secret : MESSAGES.Default, profile.nickname)
      navigateToHome({ shouldRefresh: false, selectedDate: startDate })
    }
  }

  const leaveTakenRoutine = (profile: UserProfile) => {
    notify({
      icon: 'PelkoDefaultIcon',
      text: t('ROUTINE_FORM_SCREEN_SUBMIT_SUCCESS_TOAST_MESSAGE'),
      delay: 2_000,
    })
    // Track and time stamp routines go to Home and mark the form visit as complete. Other variants
    // return to the screen they were taken from.
    if (!isTrackRoutine(routedRoutineVariant) && !isTimeStampRoutine(routedRoutineVariant))
      return goBack()
    raiseFlag(profile, 'habitFormVisitComplete')
    navigateToHome({ shouldRefresh: false })
  }

  /** Synchronous, so that Home has the new row before the form closes. */
  const create = (goalCount: number | null) => {
    // Read at the time of the press instead of through a subscription, so the choices are the
    // latest ones.
    const { routineForm, user } = store.getState()
    const { profile } = user
    // Nothing has happened yet at this point, so without a profile the form simply stays open.
    if (!profile) return
    setIsCreated(true)
    const isCopy = mode === RoutineFormMode.Copy
    // A copy keeps the counts that getNewRoutine gives it. Other routines start with no successes,
    // and a goal of 0 is stored as null: 30 stays 30, 0 becomes null.
    const created: CreateRoutinePayload = {
      ...getNewRoutine(profile.userUid, values, routineForm),
      ...(!isCopy && { goalCount: goalCount || null, successCount: 0 }),
    }
    store.dispatch(routineCreated(created))
    // No earlier version is passed, so each setting in use counts. Copies earn nothing.
    if (!isCopy) countSettings(profile.userUid, created)
    trackNewRoutine(mode, created)
    if (mode === RoutineFormMode.RecommendRoutine && routineRecordTemplate)
      trackSuggestion(routineRecordTemplate)

    // A recommendation leaves like a copy, although its settings were counted above.
    if (isCopy || mode === RoutineFormMode.RecommendRoutine) leaveTakenRoutine(profile)
    else {
      raiseFlag(profile, 'habitFormVisitComplete')
      leaveNewRoutine(created, profile)
    }
    warnIfMuted(profile, created)
  }

  return { isCreated, create }
}
