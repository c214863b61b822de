import { call, put, select } from 'typed-redux-saga'
import { core } from '#/data/core'
import { firstDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import {
  getChallengeFinishDate,
  requestShowChallengeRoutineCompleteModal,
} from '#/domain/routines/challenge'
import type { Routine } from '#/domain/routines/routine'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { isChallengeRoutine, RoutineVariant } from '#/domain/routines/routine-variant'
import type { RootState } from '#/store/reducers'
import { challengeRoutineCompleteModalOpened, routineUpdated } from '#/store/slices/routine'

/** A count challenge that reached its goal is over the day after the last recorded one. */
async function findFinishDate(routine: Routine, successCount: number): Promise<Date | null> {
  const { id: routineId, userUid, variant, goalCount, finishDate } = routine
  const isReached = variant === RoutineVariant.CountChallenge && successCount === goalCount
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
 * Counts a challenge's successes after one of its days was recorded, and tells when it is complete.
 * Counting needs the server. Nothing is changed before it has answered, so a failure leaves the
 * record and the routine as they are.
 */
export function* followChallenge(record: RoutineRecord) {
  const findRoutine = ({ routine: { routines } }: RootState) =>
    routines.find(({ id }) => id === record.routineId)
  const challenge = yield* select(findRoutine)
  if (!challenge || !isChallengeRoutine(challenge.variant)) return

  const { id, userUid } = challenge
  const successCount = yield* call(() => core.routineRecord.successCount(id, userUid))
  const finishDate = yield* call(findFinishDate, challenge, successCount)
  const routine = (yield* select(findRoutine))?.copyWith({ successCount, updatedAt: new Date() })
  if (!routine) return
  yield* put(routineUpdated(routine.copyWith({ finishDate })))

  const versions = yield* select((state: RootState) => state.routineRecordTemplate)
  const routineRecordTemplate = getEffectiveTemplate({
    allTemplates: versions.routineRecordTemplates[id],
    selectedDate: record.date,
  })
  if (!routineRecordTemplate) return
  const content = requestShowChallengeRoutineCompleteModal({
    routine,
    record,
    routineRecordTemplate,
    successCount,
  })
  if (content) yield* put(challengeRoutineCompleteModalOpened(content))
}
