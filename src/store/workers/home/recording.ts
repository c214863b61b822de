import { put, select } from 'typed-redux-saga'
import { core } from '#/data/core'
import { pickFields } from '#/domain/changes'
import { dayNumber } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import { getTimeStampRoutineShortMemo } from '#/domain/home-table/record-cell'
import { StatisticsName } from '#/domain/lights/statistics'
import { applyWithMemos, getMemoFields } from '#/domain/memo-fields'
import { getRoutineRecord } from '#/domain/routines/routine-days'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { isTimeStampRoutine, RoutineVariant } from '#/domain/routines/routine-variant'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { pushModal, toast } from '#/services/modality'
import { raiseFlag } from '#/store/raise-flag'
import type { RootState } from '#/store/reducers'
import {
  homeTableInfoConditionCheckSuccess,
  homeTableInfoIOSWidgetSuccess,
  homeTableInfoRecordMemoSuccess,
  homeTableInfoRemoved,
  homeTableInfoRest,
  homeTableInfoSkip,
  homeTableInfoSuccess,
  homeTableInfoUpdated,
} from '#/store/slices/home'
import { routineRecordUpdated } from '#/store/slices/routine-record'
import { takingEvery } from '#/store/watch'
import { celebrateTimesOfDay } from './times-of-day'

const { success, rest, skip, empty } = RoutineRecordStatus

type Result = Partial<Pick<RoutineRecord, 'status' | 'shortMemo' | 'longMemo' | 'emotions'>> &
  Partial<
    Pick<
      RoutineRecord,
      | 'isSuccessOrRestAppliedInAchievement'
      | 'isShortMemoAppliedInAchievement'
      | 'isLongMemoAppliedInAchievement'
    >
  >

const recordsOf = (row: HomeTableItemInfo) =>
  select(({ routineRecord }: RootState) => routineRecord.routineRecords[row.id])

function* findDay(row: HomeTableItemInfo) {
  return getRoutineRecord({ allRecords: yield* recordsOf(row), selectedDate: row.date })
}

/** Does nothing if the table shows another day by now. */
function* showInRow(
  { id, date }: Pick<HomeTableItemInfo, 'id' | 'date'>,
  changes: Partial<HomeTableItemInfo>,
) {
  const shown = yield* select(({ home }: RootState) => home.homeTableData.dataById[id])
  if (shown && dayNumber(shown.date) === dayNumber(date))
    yield* put(homeTableInfoUpdated({ nextInfo: shown.copyWith(changes) }))
}

/**
 * The record as the person saw it, to find out what they have changed. If its status has changed
 * since, only the memos are compared with what they saw, and the rest with the current record.
 */
function seenIn(opened: HomeTableItemInfo, day: RoutineRecord, result: Result): RoutineRecord {
  const memos = getMemoFields(opened.routineVariant)
  const isSameResult = opened.status === day.status
  const names = Object.keys(result).filter(name => isSameResult || memos.includes(name))
  return day.copyWith(pickFields(opened, names))
}

/** Shows the result in the row, and dispatches the record. `row` is what the person saw. */
function* record(row: HomeTableItemInfo, result: Result) {
  const previous = yield* findDay(row)
  if (!previous) return null
  const updatedAt = new Date()
  const before = seenIn(row, previous, result)
  const after = before.copyWith({ ...result, updatedAt })
  const next = applyWithMemos(previous, before, after, getMemoFields(row.routineVariant))
  const { status, shortMemo, longMemo, emotions } = next
  yield* showInRow(row, { status, shortMemo, longMemo, emotions, updatedAt })
  yield* put(routineRecordUpdated({ record: after, before }))
  return { previous, next }
}

const count = (userUid: string, name: StatisticsName): void =>
  inBackground(core.statistics.increment({ userUid, name }))

const getProfile = () => select(({ user }: RootState) => user.profile)

function* succeed(row: HomeTableItemInfo) {
  const recorded = yield* record(row, {
    status: success,
    ...(isTimeStampRoutine(row.routineVariant) && {
      shortMemo: getTimeStampRoutineShortMemo(row.routineVariant, row.shortMemo),
    }),
    isSuccessOrRestAppliedInAchievement: true,
  })
  if (!recorded) return
  yield* celebrateTimesOfDay(recorded.next)
  count(recorded.next.userUid, StatisticsName.routineSuccessOrRestCount)
  raiseFlag(yield* getProfile(), 'firstHabitComplete')
}

function* takeRest(row: HomeTableItemInfo) {
  const result = { status: rest, isSuccessOrRestAppliedInAchievement: true }
  const recorded = yield* record(row, result)
  if (!recorded) return
  if (!recorded.previous.isSuccessOrRestAppliedInAchievement)
    count(recorded.next.userUid, StatisticsName.routineSuccessOrRestCount)
  yield* celebrateTimesOfDay(recorded.next)
}

/** By default, a routine can be skipped once a week. */
const DEFAULT_RECURRENCE_TIMES = 6

function* skipDay(row: HomeTableItemInfo) {
  const recurrenceTimes = row.recurrenceTimes ?? DEFAULT_RECURRENCE_TIMES
  const skipped = (yield* recordsOf(row))?.filter(({ status }) => status === skip) ?? []
  if (skipped.length < 7 - recurrenceTimes) {
    yield* record(row, { status: skip })
    return
  }
  pushModal(
    toast({
      key: 'recurrence_times_routine_skip_limit',
      text: t('HOME_TABLE_PANEL_RECURRENCE_TIMES_ROUTINE_SKIP_LIMIT_TOAST_TEXT', {
        recurrenceTimes,
      }),
      icon: 'PelkoWarnIcon',
      type: 'error',
    }),
  )
}

/** Removes measured values together with the result. Written memos stay. */
function* undo(row: HomeTableItemInfo) {
  const isMeasured = !getMemoFields(row.routineVariant).includes('shortMemo')
  yield* record(row, {
    status: empty,
    ...(isMeasured && { shortMemo: '' }),
    ...(row.routineVariant === RoutineVariant.Emotion && { longMemo: '', emotions: [] }),
    isSuccessOrRestAppliedInAchievement: true,
  })
}

function* writeMemos({
  opened,
  memos,
  isResult,
}: ReturnType<typeof homeTableInfoRecordMemoSuccess>['payload']) {
  const isDone = isResult && (yield* findDay(opened))?.status !== rest
  const recorded = yield* record(opened, { ...memos, ...(isDone && { status: success }) })
  if (!recorded) return
  const { previous, next } = recorded
  if (memos.shortMemo) {
    raiseFlag(yield* getProfile(), 'firstShortMemoSubmit', { firstMemoSubmit: true })
    if (!previous.isShortMemoAppliedInAchievement)
      count(next.userUid, StatisticsName.shortMemoCount)
  }
  if (memos.longMemo) {
    raiseFlag(yield* getProfile(), 'firstLongMemoSubmit', { firstMemoSubmit: true })
    if (!previous.isLongMemoAppliedInAchievement) count(next.userUid, StatisticsName.longMemoCount)
  }
}

/** Every tap counts, so none cancels the handler of another. */
export function* watchRecording() {
  yield takingEvery([homeTableInfoRemoved], ({ payload }) => undo(payload.nextInfo))
  yield takingEvery([homeTableInfoSuccess], ({ payload }) => succeed(payload.nextInfo))
  yield takingEvery([homeTableInfoRest], ({ payload }) => takeRest(payload.nextInfo))
  yield takingEvery([homeTableInfoSkip], ({ payload }) => skipDay(payload.nextInfo))
  yield takingEvery([homeTableInfoConditionCheckSuccess], function* checkCondition({ payload }) {
    const { opened, currentScore, customMemo, currentEmotions } = payload
    const recorded = yield* record(opened, {
      status: success,
      shortMemo: String(currentScore),
      longMemo: customMemo,
      emotions: currentEmotions,
      isSuccessOrRestAppliedInAchievement: true,
      isShortMemoAppliedInAchievement: true,
      isLongMemoAppliedInAchievement: customMemo !== '',
    })
    if (recorded) yield* celebrateTimesOfDay(recorded.next)
  })
  yield takingEvery([homeTableInfoRecordMemoSuccess], ({ payload }) => writeMemos(payload))
  yield takingEvery([homeTableInfoIOSWidgetSuccess], function* takeFromWidget({ payload }) {
    const { routine, updated, selectedDateRecord: before } = payload
    const updatedAt = new Date()
    const shortMemo = getTimeStampRoutineShortMemo(routine.variant, updated.shortMemo)
    const { date } = updated
    yield* showInRow({ id: routine.id, date }, { status: success, shortMemo, updatedAt })
    yield* put(routineRecordUpdated({ record: updated.copyWith({ shortMemo, updatedAt }), before }))
  })
}
