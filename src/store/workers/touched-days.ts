/** Days that were changed on this device, and whose lights have not been computed since. */
import { call, select } from 'typed-redux-saga'
import { formatDateId, parseDateId } from '#/domain/dates'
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
import { todoCreated, todoDeleted, todoDuplicated, todoUpdated } from '#/store/slices/todo'
import { greenLightSuccessRatioUpdated } from '#/store/slices/traffic-light'
import { takingEvery } from '#/store/watch'

/**
 * Stores the time of each day's first change, since its light may be computed on a later day. The
 * times survive a restart, because the app may be closed right after a tap.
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

  list(): Date[] {
    return [...this.times.keys()].map(parseDateId)
  }

  add(...dates: Date[]): void {
    for (const date of dates) {
      const time = this.timeOf(date)
      // A to-do may have been planned for this day in an earlier week.
      if (!time || time < date) this.times.set(formatDateId(date), Date.now())
    }
    this.keep()
  }

  delete(date: Date): void {
    if (this.times.delete(formatDateId(date))) this.keep()
  }

  private keep(): void {
    kvStorage.set(TOUCHED_DAYS_STORAGE_KEY, JSON.stringify(Object.fromEntries(this.times)))
  }
}

/** These do not change today's light, but saving it tells other devices to load the week again. */
export const changesOfGroups = [routineGroupOwnerCreated, routineGroupOwnerTemplateUpdated]

/** These change only today's light. Past days keep theirs. */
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

/** Notes the days of all changes that can affect a light. Memos and titles cannot. */
export function* watchTouches(touched: TouchedDays) {
  const touch = (...dates: Date[]) => call(() => touched.add(...dates))
  yield takingEvery([routineRecordUpdated], function* ({ payload: { record, before } }) {
    if (before?.status !== record.status) yield* touch(record.date)
  })
  yield takingEvery([todoCreated, todoDeleted], function* ({ payload }) {
    yield* touch(payload.date)
  })
  yield takingEvery([todoDuplicated], function* ({ payload }) {
    yield* touch(payload.createTodoPayload.date)
  })
  yield takingEvery([todoUpdated], function* ({ payload: todo, meta: { before = todo } }) {
    if (before.status !== todo.status || +before.date !== +todo.date)
      yield* touch(before.date, todo.date)
  })
  yield takingEvery(changesOfHabits, function* () {
    yield* touch(yield* select(({ home }: RootState) => home.currentDate))
  })
}
