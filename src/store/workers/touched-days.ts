/** Days that the person has changed here, and whose lights are still to be worked out. */
import { call, select } from 'typed-redux-saga'
import { formatDateId } from '#/domain/dates'
import { safeParseJSON } from '#/domain/json'
import { kvStorage } from '#/platform/storage'
import { TOUCHED_DAYS_STORAGE_KEY } from '#/store/cache-keys'
import type { RootState } from '#/store/reducers'
import {
  routineChunkCreated,
  routineChunkFinished,
  routineCreated,
  routineDeleted,
  routineDuplicated,
  routineFinished,
  routineMembersEnded,
  routineVacationFinished,
  routineVacationStarted,
} from '#/store/slices/routine'
import { routineGroupOwnerCreated } from '#/store/slices/routine-group-owner'
import { routineGroupOwnerTemplateUpdated } from '#/store/slices/routine-group-owner-template'
import { routineRecordUpdated } from '#/store/slices/routine-record'
import { routineRecordTemplateUpdated } from '#/store/slices/routine-record-template'
import { todoCreated, todoDeleted, todoUpdated } from '#/store/slices/todo'
import { greenLightSuccessRatioUpdated } from '#/store/slices/traffic-light'
import { takingEvery } from '#/store/watch'

/**
 * Each with the moment of its first change, since a light may be worked out on a later day. The app
 * may be closed right after a tap, so they are kept on the phone.
 */
export class TouchedDays {
  private readonly times = new Map(
    Object.entries(
      safeParseJSON<Record<string, number>>(kvStorage.getString(TOUCHED_DAYS_STORAGE_KEY)) ?? {},
    ),
  )

  timeOf(date: Date): Date | undefined {
    const time = this.times.get(formatDateId(date))
    return time === undefined ? undefined : new Date(time)
  }

  add(...dates: Date[]): void {
    for (const day of dates.map(formatDateId))
      if (!this.times.has(day)) this.times.set(day, Date.now())
    this.keep()
  }

  delete(date: Date): void {
    if (this.times.delete(formatDateId(date))) this.keep()
  }

  private keep(): void {
    kvStorage.set(TOUCHED_DAYS_STORAGE_KEY, JSON.stringify(Object.fromEntries(this.times)))
  }
}

/** These leave today's light as it is. By its edit another phone hears of them. */
export const changesOfGroups = [routineGroupOwnerCreated, routineGroupOwnerTemplateUpdated]

/** These change today. Days that are over stay as they closed. */
const changesOfHabits = [
  routineCreated,
  routineChunkCreated,
  routineDuplicated,
  routineFinished,
  routineChunkFinished,
  routineMembersEnded,
  routineDeleted,
  routineVacationStarted,
  routineVacationFinished,
  routineRecordTemplateUpdated,
  greenLightSuccessRatioUpdated,
  ...changesOfGroups,
]

/** A memo or a title changes no day. */
export function* watchTouches(touched: TouchedDays) {
  const touch = (...dates: Date[]) => call(() => touched.add(...dates))
  yield takingEvery([routineRecordUpdated], function* ({ payload: { record, before } }) {
    if (before?.status !== record.status) yield* touch(record.date)
  })
  yield takingEvery([todoCreated, todoDeleted], function* ({ payload }) {
    yield* touch(payload.date)
  })
  yield takingEvery([todoUpdated], function* ({ payload: todo, meta: { before = todo } }) {
    if (before.status !== todo.status || +before.date !== +todo.date)
      yield* touch(before.date, todo.date)
  })
  yield takingEvery(changesOfHabits, function* () {
    yield* touch(yield* select(({ home }: RootState) => home.currentDate))
  })
}
