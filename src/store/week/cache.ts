/** Caches weeks on the device, so that they show immediately even if the store lacks them. */
import { dayNumber } from '#/domain/dates'
import { Todo } from '#/domain/home-table/todo'
import { safeParseJSON } from '#/domain/json'
import { TrafficLight } from '#/domain/lights/traffic-light'
import { readCachedRecords } from '#/domain/routines/record-lists'
import { RoutineRecord } from '#/domain/routines/routine-record'
import { kvStorage } from '#/platform/storage'
import { WEEK_STORAGE_KEYS } from '#/store/cache-keys'
import { textsOf } from '#/store/cache-text'
import { isInWeek, type Week } from './dates'

interface DailyLists {
  records: RoutineRecord[]
  todos: Todo[]
  lights: TrafficLight[]
}

type CachedWeek = Record<keyof DailyLists, string[]> & { startDate: number }

/** The keys are reused, so a week overwrites one from about two months before. */
const keyOf = ({ startDate }: Week): string =>
  WEEK_STORAGE_KEYS[Math.floor(dayNumber(startDate) / 7) % WEEK_STORAGE_KEYS.length]!

/** The lists can also contain other weeks. */
export function cacheWeek(week: Week, { records, todos, lights }: DailyLists): void {
  const isInside = isInWeek(week)
  const kept: CachedWeek = {
    startDate: week.startDate.getTime(),
    records: textsOf(records.filter(isInside)),
    todos: textsOf(todos.filter(isInside)),
    lights: textsOf(lights.filter(isInside)),
  }
  kvStorage.set(keyOf(week), JSON.stringify(kept))
}

function read(week: Week): CachedWeek | null {
  const kept = safeParseJSON<CachedWeek>(kvStorage.getString(keyOf(week)))
  return kept?.startDate === week.startDate.getTime() ? kept : null
}

export function forgetCachedWeeks(): void {
  for (const key of WEEK_STORAGE_KEYS) kvStorage.delete(key)
}

export const isWeekCached = (week: Week): boolean => read(week) !== null

export function findCachedWeek(week: Week): DailyLists | null {
  const kept = read(week)
  return (
    kept && {
      records: readCachedRecords(RoutineRecord, kept.records),
      todos: readCachedRecords(Todo, kept.todos),
      lights: readCachedRecords(TrafficLight, kept.lights),
    }
  )
}

/** The stored records and lights of a longer period, as far as its weeks are cached. */
export function findCachedDays(period: Week): Pick<DailyLists, 'records' | 'lights'> {
  const weeks = WEEK_STORAGE_KEYS.flatMap(
    key => safeParseJSON<CachedWeek>(kvStorage.getString(key)) ?? [],
  )
  const records = weeks.flatMap(week => readCachedRecords(RoutineRecord, week.records))
  const lights = weeks.flatMap(week => readCachedRecords(TrafficLight, week.lights))
  return {
    records: records.filter(isInWeek(period)),
    // The lights of days without items exist only on Home.
    lights: lights.filter(isInWeek(period)).filter(({ totalRecordCount }) => totalRecordCount > 0),
  }
}
