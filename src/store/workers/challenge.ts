import { createAction } from '@reduxjs/toolkit'
import { call, delay, put, select } from 'typed-redux-saga'
import { isUnreachable, untilCloudAnswers } from '#/data/answers'
import { core } from '#/data/core'
import { firstDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { getChallengeFinishDate, getChallengeResult } from '#/domain/routines/challenge'
import type { Routine } from '#/domain/routines/routine'
import { RoutineRecord } from '#/domain/routines/routine-record'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { isChallengeRoutine, RoutineVariant } from '#/domain/routines/routine-variant'
import { wait } from '#/domain/wait'
import { database, waitForPendingWrites } from '#/platform/documents'
import { kvStorage } from '#/platform/storage'
import { UNCOUNTED_RECORDS_STORAGE_KEY } from '#/store/cache-keys'
import { deserializeList, serializeList } from '#/store/cache-text'
import type { RootState } from '#/store/reducers'
import { challengeRoutineCompleteModalOpened, routineUpdated } from '#/store/slices/routine'
import { routineRecordUpdated } from '#/store/slices/routine-record'
import { userRestStarted } from '#/store/slices/user'
import { takingEvery, takingLatestOfEach } from '#/store/watch'
import { isWeekConfirmed, weekPartAnswered } from '#/store/week/sync-state'

const RETRY_DELAY = 1_000

/**
 * A count challenge that has reached its goal ends on the day after the last record. It continues
 * if one of its successes is undone.
 */
async function findFinishDate(routine: Routine, successCount: number): Promise<Date | null> {
  const { id: routineId, userUid, variant, goalCount, finishDate } = routine
  if (variant !== RoutineVariant.CountChallenge || goalCount === null) return finishDate
  const wasReached = (routine.successCount ?? 0) >= goalCount
  const isReached = successCount >= goalCount
  if (wasReached && !isReached) return null
  if (finishDate || !isReached) return finishDate
  const records = await core.routineRecord.listByRoutineId({
    userUid,
    routineId,
    dateGte: firstDay(),
    direction: 'desc',
  })
  const last = records.find(({ status }) => status !== RoutineRecordStatus.empty)
  return last ? getChallengeFinishDate(last.date) : null
}

/**
 * The server counts the successes, so it needs all records first. The challenge is loaded again
 * too, because another device may have ended or reopened it.
 */
async function countSuccesses(challenge: Routine) {
  const { id, userUid } = challenge
  while (true) {
    await Promise.all([waitForPendingWrites(database), core.routineRecord.untilSent()])
    try {
      const [successCount, stored] = await Promise.all([
        core.routineRecord.successCount(id, userUid),
        core.routine.find(userUid, id),
      ])
      return { successCount, stored: stored ?? challenge }
    } catch (error) {
      if (!isUnreachable(error)) throw error
      await Promise.all([untilCloudAnswers(), wait(RETRY_DELAY)])
    }
  }
}

/** The latest records of challenges whose successes must still be counted, even after a restart. */
const readUncounted = (): RoutineRecord[] =>
  deserializeList(RoutineRecord, kvStorage.getString(UNCOUNTED_RECORDS_STORAGE_KEY) ?? '[]')

function keepUncounted(routineId: string, record?: RoutineRecord): void {
  const others = readUncounted().filter(other => other.routineId !== routineId)
  kvStorage.set(UNCOUNTED_RECORDS_STORAGE_KEY, serializeList(record ? [...others, record] : others))
}

/** Counts a challenge's successes after a new record, and shows a dialog if it is complete. */
function* followChallenge(record: RoutineRecord) {
  const findRoutine = ({ routine: { routines } }: RootState) =>
    routines.find(({ id }) => id === record.routineId)
  const challenge = yield* select(findRoutine)
  if (!challenge || !isChallengeRoutine(challenge.variant)) return

  const { id } = challenge
  keepUncounted(id, record)
  // Let the record's write start first, so that the count waits for it.
  yield* delay(0)
  const { successCount, stored } = yield* call(countSuccesses, challenge)
  const finishDate = yield* call(findFinishDate, stored, successCount)
  if (!(yield* select(findRoutine))) return
  const ending = finishDate === stored.finishDate ? {} : { finishDate }
  const routine = stored.copyWith({ ...ending, successCount, updatedAt: new Date() })
  yield* put(routineUpdated(routine, stored))
  keepUncounted(id)

  const versions = yield* select((state: RootState) => state.routineRecordTemplate)
  const routineRecordTemplate = getEffectiveTemplate({
    allTemplates: versions.routineRecordTemplates[id],
    selectedDate: record.date,
  })
  if (!routineRecordTemplate) return
  // After some time offline, the count can be above the goal.
  const reached = ending.finishDate ? (routine.goalCount ?? 0) : successCount
  const result = getChallengeResult(routine, record, routineRecordTemplate, reached)
  if (result)
    yield* put(
      challengeRoutineCompleteModalOpened({ routine, record, result, successCount: reached }),
    )
}

const recordToCount = createAction<RoutineRecord>('routine/challengeRecordToCount')

export function* challengeWorker() {
  yield takingLatestOfEach(
    [recordToCount],
    ({ payload }) => payload.routineId,
    ({ payload }) => followChallenge(payload),
  )
  yield takingEvery([routineRecordUpdated], function* ({ payload }) {
    yield* put(recordToCount(payload.record))
  })
  // A vacation deletes the results of its days. Empty records open no dialog.
  yield takingEvery([userRestStarted], function* countAgain() {
    const { routineRecords } = yield* select((state: RootState) => state.routineRecord)
    for (const [record] of Object.values(routineRecords))
      if (record) yield* put(recordToCount(record.copyWith({ status: RoutineRecordStatus.empty })))
  })
  yield takingEvery([weekPartAnswered], function* countLeftOvers() {
    if (!(yield* select(isWeekConfirmed))) return
    for (const record of readUncounted()) yield* put(recordToCount(record))
  })
}
