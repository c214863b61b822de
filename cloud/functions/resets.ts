/** Starting over with one kind of data. */

import { createDefaultDiaryTemplate } from '#/domain/diary/daily-retrospect'
import { type AchievementName, achievementGoals } from '#/domain/lights/achievements'
import { StatisticsName } from '#/domain/lights/statistics'
import { ownCall } from './calls'
import { noInput } from './input'
import { userAt, writeMany } from './records'
import { database } from './setup'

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
  Promise.all(names.map(name => database.recursiveDelete(userAt(uid).collection(name))))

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

export const resetRoutines = ownCall(noInput, async uid => {
  await deleteCollections(uid, [
    'routines',
    'routine_group_owners',
    'order_templates',
    'traffic_lights',
    'routine_badge_counters',
    'green_days',
    'used_streak_shield_info',
    'badge',
  ])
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
