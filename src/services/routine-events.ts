/** Analytics events of a routine's menu, on Home and in the list of paused routines. */
import { dayNumber, formatDateId } from '#/domain/dates'
import type { Routine } from '#/domain/routines/routine'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { isChallengeRoutine } from '#/domain/routines/routine-variant'
import { trackEvent } from './analytics'
import { formatBoolean, unlessSecret } from './analytics-format'
import { EventNames } from './analytics-names'

/**
 * The type of `variant` is taken from `isChallengeRoutine`, so it follows that function if its
 * parameter changes. The variant only selects the event name, and `button` is sent as it is.
 */
export const trackRoutineMenuPress = (
  variant: Parameters<typeof isChallengeRoutine>[0],
  button: string,
): void =>
  trackEvent({
    eventName: isChallengeRoutine(variant)
      ? EventNames.press_challenge_routine_edit_button
      : EventNames.press_routine_edit_button,
    data: { button },
  })

/** For a routine that ends or is paused. */
export const describeEnd = (routine: Routine, version: RoutineRecordTemplate, startDate: Date) => ({
  ...unlessSecret(version, {
    Title: version.title,
    MomentDetail: version.occasion,
    'Why Do': version.reason,
  }),
  'Start Date': formatDateId(startDate),
  FromStartToRest: dayNumber(new Date()) - dayNumber(startDate),
  Alarm: formatBoolean(version.isAlarmEnabled),
  'Routine Variant': routine.variant,
})

/**
 * Extends the fields of `describeEnd`, so a change there also changes this event. `finishDate`
 * only supplies 'Delete Date', while the number of days since the start runs to the moment of the
 * call.
 */
export function trackRoutineFinished(
  routine: Routine,
  version: RoutineRecordTemplate,
  finishDate: Date,
): void {
  // `describeEnd` needs a start date to format and to count from, so without one no event is sent.
  if (!routine.startDate) return
  trackEvent({
    eventName: EventNames.complete_active_routine,
    data: {
      ...describeEnd(routine, version, routine.startDate),
      'Delete Date': formatDateId(finishDate),
      highlight: formatBoolean(version.isHighlightColorEnable()),
    },
  })
}
