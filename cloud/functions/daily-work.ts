/** What happens to everybody at noon, when the day before is closed. */
import type { Query } from 'firebase-admin/firestore'
import { onSchedule } from 'firebase-functions/v2/scheduler'
import { updateBadges } from './badge-loss'
import { updateStreak } from './green-days'
import { database } from './setup'

const MINUTES_OF_A_DAY = 1440
const NOON = 720
const STEP = 15
const AT_ONCE = 20

async function closeDays(people: Query): Promise<void> {
  const { docs } = await people.select().get()
  const waiting = docs.map(({ id }) => id)
  const failures: unknown[] = []
  const work = async () => {
    for (let uid = waiting.pop(); uid; uid = waiting.pop()) {
      try {
        await updateStreak(uid)
        await updateBadges(uid)
      } catch (error) {
        // One damaged account must not cost the others their day.
        console.error(`The day of ${uid} stays open:`, error)
        failures.push(error)
      }
    }
  }
  await Promise.all(Array.from({ length: AT_ONCE }, work))
  if (failures.length) throw new Error(`${failures.length} days stay open.`)
}

/** Every offset from UTC, in the profile's minutes, at which it is noon now. */
function offsetsAtNoon(moment: Date): number[] {
  const minute = moment.getUTCHours() * 60 + moment.getUTCMinutes()
  const offset = minute - (minute % STEP) - NOON
  return [offset - MINUTES_OF_A_DAY, offset, offset + MINUTES_OF_A_DAY]
}

export const closeDaysAtNoon = onSchedule(
  { schedule: `*/${STEP} * * * *`, timeZone: 'UTC' },
  ({ scheduleTime }) => {
    const offsets = offsetsAtNoon(new Date(scheduleTime))
    return closeDays(database.collection('users').where('timezoneOffset', 'in', offsets))
  },
)

/** Makes up for missed noons; also the one to run by hand. */
export const closeAllDays = onSchedule({ schedule: '40 3 * * *', timeZone: 'UTC' }, () =>
  closeDays(database.collection('users')),
)
