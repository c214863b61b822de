/**
 * Whom somebody had blocked, and of secret items the emoji, or how they felt or whether they did
 * something, once stood where others could read it. This takes it out of there: every month, since a
 * run can fail and a phone can be behind.
 */
import type { QueryDocumentSnapshot } from 'firebase-admin/firestore'
import { onSchedule } from 'firebase-functions/v2/scheduler'
import { Todo } from '#/domain/home-table/todo'
import { RoutineRecord } from '#/domain/routines/routine-record'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { asTexts } from '#/domain/typed-fields'
import { mapAtOnce } from './at-once'
import { takeBounded, userAt, writeMany } from './records'
import { database } from './setup'
import { sweep, sweepOptions } from './sweep'

const MONTH = 30 * 86_400_000
const PEOPLE_AT_ONCE = 10
/** Thirty years of ten habits. */
const REACH = { documents: 100_000, bytes: 10_000_000 }

/** What others may read of a person's secret items, and fields that once stood there. */
function listOpenCopies(userUid: string) {
  const below = (name: string) => database.collectionGroup(name).where('userUid', '==', userUid)
  return [
    { copies: below('routine_records'), Kind: RoutineRecord },
    { copies: below('routine_record_templates'), Kind: RoutineRecordTemplate },
    { copies: userAt(userUid).collection('todos'), Kind: Todo },
  ]
}

async function hideCopiesOf(profile: QueryDocumentSnapshot): Promise<void> {
  for (const { copies, Kind } of listOpenCopies(profile.id)) {
    const secret = copies.where('isSecret', '==', true).select(...Kind.privateProperties)
    await takeBounded(secret, REACH, page =>
      writeMany(writer => {
        for (const item of page) {
          const told = Kind.privateProperties.filter(name => String(item.get(name) || ''))
          const blanks = told.map(name => [name, typeof item.get(name) === 'string' ? '' : null])
          if (told.length > 0) writer.update(item.ref, Object.fromEntries(blanks))
        }
      }),
    )
  }
  const blocked = asTexts(profile.get('blockedUserUids'))
  await writeMany(writer => {
    for (const blockedUserUid of blocked)
      writer.set(userAt(profile.id).collection('blocked_users').doc(blockedUserUid), {
        blockedUserUid,
        createdAt: new Date(),
      })
  })
  // Last, so that nothing is lost half-way.
  if (blocked.length) await profile.ref.update({ blockedUserUids: [] })
}

export const hideFormerCopies = onSchedule({ schedule: '10 4 * * *', ...sweepOptions }, () =>
  sweep({
    name: 'hideFormerCopies',
    currentSlot: () => Math.floor(Date.now() / MONTH),
    makesUpFor: 0,
    partsOf: () => [
      {
        query: database.collection('users').select('blockedUserUids'),
        work: async page => (await mapAtOnce(page, PEOPLE_AT_ONCE, hideCopiesOf)).failures,
      },
    ],
  }),
)
