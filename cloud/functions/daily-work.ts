/** Runs for everybody at noon, when the previous day is closed. */
import type { Query } from 'firebase-admin/firestore'
import { onSchedule } from 'firebase-functions/v2/scheduler'
import { mapAtOnce } from './at-once'
import { diaryLadder, routineLadder, updateBadge } from './badge-loss'
import { lowestLosableCount } from './badge-rule'
import { updateStreak } from './green-days'
import { database } from './setup'
import { type SweepPart, sweep, sweepAt, sweepOptions } from './sweep'

const MINUTES_OF_A_DAY = 1440
const NOON = 720
const STEP = 15
const AT_ONCE = 20

/** Reads only people who have a streak or a badge to lose. */
function closingsOf(people: Query): SweepPart[] {
  const closing = (field: string, least: number, close: (uid: string) => Promise<void>) => ({
    // Clients write some of these numbers. Larger ones are inexact, which would break the paging.
    query: people
      .where(field, '>=', least)
      .where(field, '<=', Number.MAX_SAFE_INTEGER)
      .select(field),
    rangeField: field,
    work: async (page: { id: string }[]) =>
      (await mapAtOnce(page, AT_ONCE, ({ id }) => close(id))).failures,
  })
  return [
    closing('greenLightStreakCount', 1, updateStreak),
    ...[routineLadder, diaryLadder].map(ladder =>
      closing(ladder.count, lowestLosableCount(ladder.badge), uid => updateBadge(uid, ladder)),
    ),
  ]
}

/** The UTC offsets at which noon falls in this quarter of an hour. In minutes, as in profiles. */
function offsetsAtNoon(slot: number): number[] {
  const offset = ((slot * STEP) % MINUTES_OF_A_DAY) - NOON
  return [offset - MINUTES_OF_A_DAY, offset, offset + MINUTES_OF_A_DAY]
}

/** A run can outlast this interval, so two runs can share the work of a crowded time zone. */
export const closeDaysAtNoon = onSchedule({ schedule: '*/5 * * * *', ...sweepOptions }, () =>
  sweep({
    name: 'closeDaysAtNoon',
    currentSlot: () => Math.floor(Date.now() / (STEP * 60_000)),
    makesUpFor: MINUTES_OF_A_DAY / STEP - 1,
    partsOf: slot =>
      closingsOf(database.collection('users').where('timezoneOffset', 'in', offsetsAtNoon(slot))),
  }),
)

/**
 * Handles everybody whom the run at noon missed. Use this schedule to run the work by hand. If a
 * run does not finish, the next one continues.
 */
export const closeAllDays = onSchedule({ schedule: '40 3 * * *', ...sweepOptions }, async () => {
  const name = 'closeAllDays'
  const last = await sweepAt(name).get()
  if (last.get('slot') > 0) await last.ref.delete()
  await sweep({
    name,
    currentSlot: () => 0,
    makesUpFor: 0,
    partsOf: () => closingsOf(database.collection('users')),
  })
})
