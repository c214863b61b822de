import { areConfirmed } from '#/data/answers'
import { core } from '#/data/core'
import { isNotFound } from '#/data/profiles'
import { addDays, startOfDay } from '#/domain/dates'
import { buildPeerWeek, type PeerWeek } from '#/domain/people/peer-week'
import type { UserProfile } from '#/domain/people/user-profile'

/** For `catch`: what is not there is an answer too. */
export function unlessMissing(error: unknown): undefined {
  if (!isNotFound(error)) throw error
}

/** Everything of a week in one round of reads. It fails for a private account, and offline. */
export async function loadPeerWeek(peer: UserProfile, startDate: Date): Promise<PeerWeek> {
  const { userUid } = peer
  const finishDate = addDays(startDate, 6)
  const days = { userUid, dateGte: startDate, dateLte: finishDate }
  const versionBounds = { userUid, validAfterLte: finishDate }
  const begun = { userUid, targetDate: finishDate }
  const ending = { userUid, targetDate: startDate }

  const [answers, firstOrder, diaryTemplate] = await Promise.all([
    Promise.all([
      core.routine.listByStartDateWithNullFinishDate(begun),
      core.routine.listByFinishDate(ending),
      core.routineGroupOwner.listByStartDateWithNullFinishDate(begun),
      core.routineGroupOwner.listByFinishDate(ending),
      core.routineRecordTemplate.listAll(versionBounds),
      core.routineGroupOwnerTemplate.listAll(versionBounds),
      core.routineRecord.listByUserId(days),
      core.todo.list(days),
      core.dailyRetrospect.list(days),
      core.trafficLight.list(days),
      core.orderTemplate.listAfter(userUid, startDate, finishDate),
    ]),
    core.orderTemplate.getLatestByDate(userUid, startDate),
    core.dailyRetrospectTemplate.getByUserId(userUid).catch(unlessMissing),
  ])
  // The phone's copies would paint days red of which it has merely not heard.
  if (!areConfirmed(answers)) throw new Error(`unavailable: the week of ${userUid}`)

  const [routines, endingRoutines, groups, endingGroups, ...rest] = answers
  const [versions, groupVersions, records, todos, diaries, lights, laterOrders] = rest
  return buildPeerWeek(
    {
      peer,
      startDate,
      finishDate,
      routines: [...routines, ...endingRoutines],
      groups: [...groups, ...endingGroups],
      versions,
      groupVersions,
      records,
      todos,
      diaries,
      diaryTemplate,
      lights,
      orders: firstOrder ? [firstOrder, ...laterOrders] : laterOrders,
    },
    startOfDay(new Date()),
  )
}
