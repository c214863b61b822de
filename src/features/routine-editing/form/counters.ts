/*
 * Compares a routine's new settings with its earlier ones and hands raiseCounters one boolean per
 * counter. Without an earlier version, as on creation, a setting counts as soon as it is in use.
 */
import { StatisticsName } from '#/domain/lights/statistics'
import { RECURRENCE_WEEKDAYS } from '#/domain/routines/recurrence-day'
import type { RoutineSettings } from '#/domain/routines/routine-settings'
import { raiseCounters } from '#/features/routine-editing/raise-counters'

type Counted = Pick<RoutineSettings, 'recurrenceDay' | 'recurrenceTimes' | 'isSecret'>

/**
 * Compares lengths only, so it relies on a list without duplicates.
 */
const isEveryDay = ({ recurrenceDay }: Counted): boolean =>
  recurrenceDay.length === RECURRENCE_WEEKDAYS.length

/** Counts the settings that a routine did not have before. These counts earn stamps. */
export function countSettings(userUid: string, after: Counted, before?: Counted): void {
  // Going from 3 to 4 times counts again; going from one partial set of days to another does not.
  raiseCounters(userUid, {
    [StatisticsName.recurrenceByDaysRoutineCount]:
      !isEveryDay(after) && (!before || isEveryDay(before)),
    [StatisticsName.recurrenceByTimesRoutineCount]:
      after.recurrenceTimes !== null && after.recurrenceTimes !== before?.recurrenceTimes,
    [StatisticsName.secretRoutineCount]: after.isSecret && !before?.isSecret,
  })
}
