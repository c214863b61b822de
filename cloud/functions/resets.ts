/**
 * Starting over with one kind of data. A reset is written down as a document, which a trigger then
 * carries out: again from the start, should its process end early.
 */

import { type DocumentReference, FieldValue, type Timestamp } from 'firebase-admin/firestore'
import { onDocumentCreated } from 'firebase-functions/v2/firestore'
import { createDefaultDiaryTemplate } from '#/domain/diary/daily-retrospect'
import { type AchievementName, achievementGoals } from '#/domain/lights/achievements'
import { StatisticsName } from '#/domain/lights/statistics'
import { profileAfterReset, type ResetTarget } from '#/domain/people/user-profile'
import { noticeOf } from './badge-notice'
import { ownCall } from './calls'
import { noInput } from './input'
import { takeAll, updateStored, userAt, writeMany } from './records'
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

/**
 * Deletes what the collections have held since before that moment: a reset that is carried out late
 * leaves what was begun meanwhile. What lies below a routine or a group follows by itself.
 */
async function clear(
  uid: string,
  names: string[],
  moment: Timestamp,
  partOf?: (item: DocumentReference) => DocumentReference,
): Promise<void> {
  await Promise.all(
    names.map(name =>
      takeAll(userAt(uid).collection(name).select(), page =>
        writeMany(writer => {
          for (const { ref, createTime } of page) {
            if (createTime > moment) continue
            if (partOf) writer.delete(partOf(ref))
            writer.delete(ref)
          }
        }),
      ),
    ),
  )
}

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

const erase: Record<ResetTarget, (uid: string, moment: Timestamp) => Promise<void>> = {
  async routines(uid, moment) {
    const days = ['traffic_lights', 'green_days', 'used_streak_shield_info']
    await clear(uid, [...days, 'order_templates'], moment)
    // Before, each would be taken back as a day that did not stay green.
    await clear(uid, ['routine_badge_counters'], moment)
    await forgetRoutineLosses(uid)
    await deleteCounters(uid, routineCounters)
    await clear(uid, ['routines', 'routine_group_owners'], moment)
  },
  async retrospects(uid, moment) {
    await clear(uid, ['daily_retrospects'], moment, diary =>
      diary.collection('privates').doc('items'),
    )
    await deleteCounters(uid, diaryCounters)
    const templates = userAt(uid).collection('daily_retrospect_templates')
    const [template] = (await templates.limit(1).get()).docs
    await (template?.ref ?? templates.doc()).set(createDefaultDiaryTemplate(uid).data())
  },
  todo: (uid, moment) => clear(uid, ['todos', 'private_todos', 'todo_order_templates'], moment),
}

export const carryOutReset = onDocumentCreated(
  { document: 'resets/{id}', retry: true },
  async ({ data: reset }) => {
    const { userUid, target } = reset!.data() as { userUid: string; target: ResetTarget }
    await erase[target](userUid, reset!.createTime)
    await updateStored(userAt(userUid), { ...profileAfterReset[target], updatedAt: new Date() })
    await reset!.ref.delete()
  },
)

const untilDeleted = (document: DocumentReference): Promise<void> =>
  new Promise((resolve, reject) => {
    const stop = document.onSnapshot(({ exists }) => {
      if (exists) return
      stop()
      resolve()
    }, reject)
  })

/** Answers when nothing of it shows any more. */
const resetOf = (target: ResetTarget) =>
  ownCall(noInput, async userUid => {
    const reset = await database.collection('resets').add({ userUid, target })
    await untilDeleted(reset)
  })

export const resetRoutines = resetOf('routines')
export const resetRetrospects = resetOf('retrospects')
export const resetTodos = resetOf('todo')
