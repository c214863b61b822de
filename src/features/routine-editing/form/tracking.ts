/** The analytics events for saved routines. They leave out the texts of private routines. */
import { formatDateId } from '#/domain/dates'
import { formatRecurrenceDay } from '#/domain/routines/recurrence-day'
import { DEFAULT_ICON, type RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { formatHighlightColor } from '#/features/routine-editing/labels'
import { trackEvent } from '#/services/analytics'
import {
  checkModification,
  formatAlarmData,
  formatBoolean,
  getRecurrenceTrackingType,
  numberToDayString,
  type RoutineVersion,
  unlessSecret,
} from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import { RoutineFormMode } from '#/services/route-params'
import type { CreateRoutinePayload } from '#/store/slices/routine'

/**
 * Fixed analytics values, deliberately independent of the app's language. Only modes that need a
 * value of their own are listed: Copy sends '퍼오기', while CreateChallenge has no entry and falls
 * back to '직접'.
 */
const origins: Partial<Record<RoutineFormMode, string>> = {
  [RoutineFormMode.Copy]: '퍼오기',
  [RoutineFormMode.RecommendRoutine]: '추천',
}

/**
 * Expects the routine as it was stored, so that the event matches what was saved.
 */
export function trackNewRoutine(mode: RoutineFormMode, routine: CreateRoutinePayload): void {
  // Everything the user typed is gathered here, so that unlessSecret can decide on all of it
  // together. A new free-text field belongs in this object, not directly in the event's data.
  const texts = { Title: routine.title, MomentDetail: routine.occasion, WhyDo: routine.reason }
  trackEvent({
    eventName: EventNames.save_new_routine,
    data: {
      ...unlessSecret(routine, texts),
      Type: origins[mode] ?? '직접',
      'Routine Variant': routine.routineVariant,
      'Time Filter': routine.time,
      'Custom Emoji': formatBoolean(routine.icon !== DEFAULT_ICON),
      Alarm: formatAlarmData(routine.isAlarmEnabled, routine.isSoundAlarm),
      Day: routine.recurrenceDay.map(day => numberToDayString(formatRecurrenceDay(day))),
      Theme: routine.category,
      'Desired StartDay': formatDateId(routine.startDate),
      highlight: formatBoolean(Boolean(routine.highlightColor)),
      Secret: formatBoolean(routine.isSecret),
      RecurrenceType: getRecurrenceTrackingType(routine),
      highlightColor: formatHighlightColor(routine.highlightColor),
    },
  })
}

/**
 * Sends the title and category of the recommendation itself, not of the routine, whose name may
 * have been changed in the form before saving.
 */
export function trackSuggestion({ title, category }: RoutineRecordTemplate): void {
  trackEvent({
    eventName: EventNames.save_routine_in_recommend_by_category,
    data: { title, category },
  })
}

/**
 * Needs both versions, because the event's data is worked out by comparing them.
 */
export function trackEdit(before: RoutineVersion, after: RoutineVersion): void {
  trackEvent({ eventName: EventNames.save_active_routine, data: checkModification(before, after) })
}
