/*
 * Loads, changes, computes and caches the daily records of routines for the week on screen. Loads,
 * edits and restored cache text all end in rawRoutineRecordsEmitted, which sets off
 * combineRecords, and the list computed there is what gets cached. Edits made on this device are
 * noted in a shared LocalChanges, which loads consult before they replace anything. An edit starts
 * its write first, then shows in the store, and only then waits for the write.
 */
import { call, delay, put, race, select, spawn } from 'typed-redux-saga'
import { core } from '#/data/core'
import { listPeriodRecords } from '#/data/period-lists'
import { changedFields } from '#/domain/changes'
import { firstDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { applyWithMemos, getMemoFields } from '#/domain/memo-fields'
import { hasResult } from '#/domain/routines/routine-days'
import { keyOfRecord, NOTHING_RECORDED, RoutineRecord } from '#/domain/routines/routine-record'
import { painted } from '#/platform/schedule'
import { kvStorage } from '#/platform/storage'
import { targetLogger } from '#/services/analytics'
import { refreshAppWidgets } from '#/services/widget-refresh'
import { ROUTINE_RECORDS_STORAGE_KEY } from '#/store/cache-keys'
import { deserializeListMap, serializeListMap } from '#/store/cache-text'
import { LocalChanges } from '#/store/local-changes'
import type { RootState } from '#/store/reducers'
import type { WeekQuery } from '#/store/request'
import { homeWeekStartDateChanged } from '#/store/slices/home'
import { routinesFetched } from '#/store/slices/routine'
import {
  emittingRawRoutineRecords,
  rawRoutineRecordsEmitted,
  routineRecordsFetched,
  routineRecordUpdated,
  serializedRoutineRecordsFetched,
} from '#/store/slices/routine-record'
import { routineRecordTemplatesFetched } from '#/store/slices/routine-record-template'
import { userProfileFetched } from '#/store/slices/user'
import { isLoading } from '#/store/status'
import { takingLatest, takingLatestOfEach } from '#/store/watch'
import { WeekRecords } from '#/store/week/compute-records'
import { isInWeek, isNearWeek } from '#/store/week/dates'
import { loadWeekList } from '#/store/week/load-list'
import { DAILY_PARTS, isWeekHeld, weekPartHeld } from '#/store/week/sync-state'
import { noteFirstDay } from './first-day'
import { remindGuest } from './guest-reminder'
import { askInAppReviewOnSuccess } from './in-app-review'
import { logFieldsOf, writeRecord } from './record-write'

const { success, empty } = RoutineRecordStatus

/**
 * Shared by loadRecords and holdRecords and kept outside the store, so it outlives a single run of
 * either.
 */
const changes = new LocalChanges(keyOfRecord)
const weekRecords = new WeekRecords()

const getStored = () => select((state: RootState) => state.routineRecord.rawRoutineRecords)

function* loadRecords(week: WeekQuery) {
  const { userUid, startDate: dateGte, finishDate: dateLte } = week
  const bounds = { userUid, dateGte, dateLte }
  // Has to come before the request, so that edits noted while the answer is on its way can be told
  // from older ones.
  changes.loadBegins()
  yield* loadWeekList<RoutineRecord>({
    week,
    part: 'records',
    ask: read => core.routineRecord.listByUserId(bounds, read),
    askUncached: () => listPeriodRecords(bounds),
    *take(records) {
      // The held records are read when an answer arrives and not when the load starts, so edits
      // made in between take part in the merge.
      const held = changes.merge(yield* getStored(), records, isInWeek(week))
      // Records far from the loaded week are dropped here, which keeps the raw list from growing
      // as the user moves through weeks.
      yield* put(rawRoutineRecordsEmitted(held.filter(isNearWeek(dateGte))))
    },
  })
}

function* combineRecords() {
  const { routine, routineRecordTemplate, routineRecord, home, user } = yield* select(
    (state: RootState) => state,
  )
  // With routines or their versions still loading, the computed week would be incomplete. The
  // arrival of either runs this worker again, so leaving early loses nothing.
  const isWaiting = [
    routine.routinesStatus,
    routineRecordTemplate.routineRecordTemplatesStatus,
  ].some(isLoading)
  if (isWaiting || !user.profile) return
  const records = weekRecords.of({
    start: home.startDate,
    end: home.finishDate,
    user: user.profile,
    routines: routine.routines,
    templatesById: routineRecordTemplate.routineRecordTemplates,
    records: routineRecord.rawRoutineRecords.filter(isInWeek(home)),
  })
  yield* put(routineRecordsFetched(records))
}

/** Caches the current week for the next start, once all of it has loaded. */
function* cacheRecords() {
  // Serializing the whole week is slow, so the tapped row is painted first.
  yield* call(painted)
  // Read after the wait for painting, so the cache gets the state as it is by then.
  const state = yield* select((root: RootState) => root)
  const { home, routineRecord } = state
  // Both conditions protect the cached week: looking at another week does not replace it, and
  // neither does a week with parts still to come.
  if (isInWeek(home)({ date: home.currentDate }) && isWeekHeld(state))
    kvStorage.set(ROUTINE_RECORDS_STORAGE_KEY, serializeListMap(routineRecord.routineRecords))
}

/** The cache may be from last week. Only recorded days are restored. The others are computed. */
function* hydrateRecords(text: string) {
  const records = Object.values(deserializeListMap(RoutineRecord, text)).flat().filter(hasResult)
  const profile = yield* select(({ user }: RootState) => user.profile)
  // The app may have been closed right after a tap, before the record was cached.
  const known = profile
    ? core.routineRecord.withEdits(records, { userUid: profile.userUid, dateGte: firstDay() })
    : records
  yield* put(rawRoutineRecordsEmitted(known))
  const { startDate } = yield* select(({ home }: RootState) => home)
  // The parts are marked as held but not whole, since cached records do not replace an answer from
  // the cloud.
  for (const part of DAILY_PARTS) yield* put(weekPartHeld({ part, startDate, isWhole: false }))
}

/** Shows changed records immediately. A load that is still running does not overwrite them. */
export function* holdRecords(records: readonly RoutineRecord[]) {
  for (const record of records) changes.note(keyOfRecord(record))
  const next = [...(yield* getStored())]
  for (const record of records) {
    // The id alone is not enough, because records of different routines can share an id for the
    // same day.
    const index = next.findIndex(
      ({ id, routineId }) => id === record.id && routineId === record.routineId,
    )
    // A record that is not in the list yet is appended. With four records held, index -1 leads to
    // slot 4, just past the end.
    next[index === -1 ? next.length : index] = record
  }
  yield* put(rawRoutineRecordsEmitted(next))
}

/**
 * In milliseconds, so a write is waited for at most five seconds.
 */
const LONGEST_WAIT = 5_000

function* updateRecord({ payload }: ReturnType<typeof routineRecordUpdated>) {
  const { record: after } = payload
  const { routineRecords } = yield* select((state: RootState) => state.routineRecord)
  const { routines } = yield* select((state: RootState) => state.routine)
  const current = routineRecords[after.routineId]?.find(
    other => keyOfRecord(other) === keyOfRecord(after),
  )
  // The state the user started from: the one sent along, else the record on screen, else a record
  // with nothing in it.
  const opened = payload.before ?? current ?? after.copyWith(NOTHING_RECORDED)
  const memos = getMemoFields(routines.find(({ id }) => id === after.routineId)?.variant)
  const changed = changedFields(opened, after)
  // A measured value needs its result, which another device may have undone. So save both.
  const isMeasured =
    after.status === success && changed.includes('shortMemo') && !memos.includes('shortMemo')
  // With the status emptied here, it counts as changed as well. If a success goes from a measure
  // of 3 to 5, only shortMemo would differ, but now the status is saved with it.
  const before = isMeasured ? opened.copyWith({ status: empty }) : opened
  // The write starts before the store is touched and is not awaited here, so it is already under
  // way if the workers are stopped right after a tap.
  const written = writeRecord(before, after, memos)

  // The record on screen may have changed since the user opened it. Only the user's own changes
  // are then applied to it, and the rest stays.
  const shown = current ? applyWithMemos(current, opened, after, memos) : after
  const record = shown.copyWith({ updatedAt: new Date() })
  targetLogger('handleRoutineRecordUpdate', logFieldsOf(record), record.userUid)
  yield* holdRecords([record])
  yield* noteFirstDay(record)
  // Offline, a write may not settle for a long time. Losing the race ends only the waiting, as the
  // promise itself cannot be cancelled.
  yield* race({ written: call(() => written), late: delay(LONGEST_WAIT) })
  targetLogger('handleRoutineRecordUpdateCompleted', logFieldsOf(record), record.userUid)
  refreshAppWidgets()
  // Spawned, so it is not cancelled together with this worker, and an error in it does not stop
  // the steps here.
  yield* spawn(askInAppReviewOnSuccess, record)
  yield* call(remindGuest)
}

export function* routineRecordWorker() {
  yield takingLatest([emittingRawRoutineRecords], ({ payload }) => loadRecords(payload))
  yield takingLatest(
    [
      rawRoutineRecordsEmitted,
      routineRecordTemplatesFetched,
      routinesFetched,
      userProfileFetched,
      homeWeekStartDateChanged,
    ],
    combineRecords,
  )
  // The last part of the week may arrive without a change to the records, so weekPartHeld has to
  // start the caching too.
  yield takingLatest([routineRecordsFetched, weekPartHeld], cacheRecords)
  // Keyed by record, so a tap on one routine does not replace the worker that still waits for
  // another routine's write.
  yield takingLatestOfEach(
    [routineRecordUpdated],
    ({ payload }) => keyOfRecord(payload.record),
    updateRecord,
  )
  yield takingLatest([serializedRoutineRecordsFetched], ({ payload }) => hydrateRecords(payload))
}
