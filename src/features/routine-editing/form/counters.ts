import { core } from '#/data/core'
import { StatisticsName } from '#/domain/lights/statistics'
import { RECURRENCE_WEEKDAYS } from '#/domain/routines/recurrence-day'
import { inBackground } from '#/platform/background'
import type { RoutineSettings } from '#/store/slices/routine'

type Counted = Pick<RoutineSettings, 'recurrenceDay' | 'recurrenceTimes' | 'isSecret'>

const isEveryDay = ({ recurrenceDay }: Counted): boolean =>
  recurrenceDay.length === RECURRENCE_WEEKDAYS.length

/** Raises the counters behind the stamps by what is new about a routine. Nobody waits for them. */
export function countSettings(userUid: string, after: Counted, before?: Counted): void {
  const news = {
    [StatisticsName.recurrenceByDaysRoutineCount]:
      !isEveryDay(after) && (!before || isEveryDay(before)),
    [StatisticsName.recurrenceByTimesRoutineCount]:
      after.recurrenceTimes !== null && after.recurrenceTimes !== before?.recurrenceTimes,
    [StatisticsName.secretRoutineCount]: after.isSecret && !before?.isSecret,
  }
  for (const [name, isNew] of Object.entries(news))
    if (isNew) inBackground(core.statistics.increment({ userUid, name: name as StatisticsName }))
}
