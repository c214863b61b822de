/**
 * Whom somebody had blocked, and how they felt or whether they did something on secret days, once
 * stood where others could read it. This takes it out of there: every month, since a run can fail and
 * a phone can be behind.
 */
import type { QueryDocumentSnapshot } from 'firebase-admin/firestore'
import { onSchedule } from 'firebase-functions/v2/scheduler'
import { asTexts } from '#/domain/typed-fields'
import { mapAtOnce } from './at-once'
import { takeBounded, userAt, writeMany } from './records'
import { database } from './setup'
import { sweep, sweepOptions } from './sweep'

const MONTH = 30 * 86_400_000
const PEOPLE_AT_ONCE = 10
/** Thirty years of ten habits. */
const REACH = { documents: 100_000, bytes: 10_000_000 }

const blanks = {
  emotions: null,
  isSuccessOrRestAppliedInAchievement: null,
  isShortMemoAppliedInAchievement: null,
  isLongMemoAppliedInAchievement: null,
}

async function hideCopiesOf(profile: QueryDocumentSnapshot): Promise<void> {
  const secretDays = database
    .collectionGroup('routine_records')
    .where('userUid', '==', profile.id)
    .where('isSecret', '==', true)
    .select(...Object.keys(blanks))
  await takeBounded(secretDays, REACH, page =>
    writeMany(writer => {
      for (const record of page)
        if (Object.keys(blanks).some(name => String(record.get(name) || '')))
          writer.update(record.ref, blanks)
    }),
  )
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
