/** Starting over with one kind of data. */

import { FieldValue } from 'firebase-admin/firestore'
import { createDefaultDiaryTemplate } from '#/domain/diary/daily-retrospect'
import { type AchievementName, achievementGoals } from '#/domain/lights/achievements'
import { StatisticsName } from '#/domain/lights/statistics'
import { noticeOf } from './badge-notice'
import { ownCall } from './calls'
import { noInput } from './input'
import { deleteTree, userAt, writeMany } from './records'

const diaryCounters: StatisticsName[] = [
  StatisticsName.dailyRetrospectCount,
  StatisticsName.customDailyRetrospectCount,
  StatisticsName.secretDailyRetrospectCount,
]
/** Friends who came stay counted, whatever is reset. */
const routineCounters = Object.values(StatisticsName).filter(
  name => name !== StatisticsName.inviteeCount && !diaryCounters.includes(name),
)

const deleteCollections = (uid: string, names: string[]) =>
  Promise.all(names.map(name => deleteTree(userAt(uid).collection(name))))

/** Deletes counters with the stamps that they lead to. */
function deleteCounters(uid: string, counters: StatisticsName[]): Promise<void> {
  const stamps = (Object.keys(achievementGoals) as AchievementName[]).filter(name =>
    achievementGoals[name]!.counters.some(counter => counters.includes(counter)),
  )
  return writeMany(writer => {
    for (const name of counters) writer.delete(userAt(uid).collection('statistics').doc(name))
    for (const name of stamps) writer.delete(userAt(uid).collection('achievements').doc(name))
  })
}

/** Absences from the diary that were paid for stay paid for. */
async function forgetRoutineLosses(uid: string): Promise<void> {
  const notice = await noticeOf(uid).get()
  if (!notice.get('retrospectLostOn')) await notice.ref.delete()
  else
    await notice.ref.update({
      routineLostOn: FieldValue.delete(),
      routineLosses: FieldValue.delete(),
      isReacquisitionPopupShown: true,
    })
}

export const resetRoutines = ownCall(noInput, async uid => {
  await deleteCollections(uid, [
    'routines',
    'routine_group_owners',
    'order_templates',
    'traffic_lights',
    'routine_badge_counters',
    'green_days',
    'used_streak_shield_info',
  ])
  await forgetRoutineLosses(uid)
  await deleteCounters(uid, routineCounters)
  await userAt(uid).update({
    // Without a first record no past day counts as missed.
    startedAt: null,
    accRoutineSuccessCount: 0,
    accRoutineSuccessMaxCount: 0,
    accRoutineFailCount: 0,
    greenLightStreakCount: 0,
    lastCountedGreenDay: null,
    shieldGreenLightStreakCount: null,
    shieldEarnedOn: null,
    updatedAt: new Date(),
  })
})

export const resetRetrospects = ownCall(noInput, async uid => {
  await deleteCollections(uid, ['daily_retrospects'])
  await deleteCounters(uid, diaryCounters)
  const templates = userAt(uid).collection('daily_retrospect_templates')
  const [template] = (await templates.limit(1).get()).docs
  await (template?.ref ?? templates.doc()).set(createDefaultDiaryTemplate(uid).data())
  await userAt(uid).update({
    accRetrospectSuccessCount: 0,
    accRetrospectSuccessMaxCount: 0,
    accRetrospectFailCount: 0,
    updatedAt: new Date(),
  })
})

export const resetTodos = ownCall(noInput, async uid => {
  await deleteCollections(uid, ['todos', 'private_todos', 'todo_order_templates'])
})
