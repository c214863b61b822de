import { groupBy } from '#/domain/lists'
import type { Routine } from '#/domain/routines/routine'
import { calculateRecordsOfRoutines } from '#/domain/routines/routine-days'
import { type RoutineRecord, withSettings } from '#/domain/routines/routine-record'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'

type Week = Parameters<typeof calculateRecordsOfRoutines>[0]

interface Computed {
  /** Everything that the days depend on. */
  inputs: readonly unknown[]
  /** Absent for a routine that has no days in the week. */
  days: RoutineRecord[] | undefined
}

const isSame = (one: readonly unknown[], other: readonly unknown[]): boolean =>
  one.length === other.length && one.every((value, index) => value === other[index])

/** Computes the week's days for each routine. After a tap, only the tapped routine is computed. */
export class WeekRecords {
  private computed = new Map<Routine['id'], Computed>()

  of(week: Week): Record<string, RoutineRecord[]> {
    const { start, end, user, routines, templatesById } = week
    const { startedAt, restStartDate, restFinishDate } = user
    const common = [
      user.userUid,
      ...[start, end, startedAt, restStartDate, restFinishDate].map(date => date?.getTime()),
    ]
    const recordsById = groupBy(week.records, record => record.routineId)

    const next: typeof this.computed = new Map()
    for (const routine of routines) {
      const records = recordsById.get(routine.id) ?? []
      const inputs = [...common, routine, ...(templatesById[routine.id] ?? []), ...records]
      const known = this.computed.get(routine.id)
      next.set(
        routine.id,
        known && isSame(known.inputs, inputs)
          ? known
          : {
              inputs,
              days: this.compute(week, routine, records),
            },
      )
    }
    this.computed = next
    return Object.fromEntries([...next].flatMap(([id, { days }]) => (days ? [[id, days]] : [])))
  }

  /** Applies new settings to recorded days too, before the server has updated them. */
  private compute(week: Week, routine: Routine, stored: readonly RoutineRecord[]) {
    const allTemplates = week.templatesById[routine.id]
    const records = stored.map(record => {
      const version = getEffectiveTemplate({ allTemplates, selectedDate: record.date })
      return version ? withSettings(record, version) : record
    })
    return calculateRecordsOfRoutines({ ...week, routines: [routine], records })[routine.id]
  }
}
