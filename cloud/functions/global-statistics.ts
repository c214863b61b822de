/*
 * Every ten minutes, recounts the green and yellow lights of three consecutive dates and stores
 * the totals in one document per date. The scheduled function picks the dates and runs their
 * counts in parallel, and `countLights` fetches each single number. Nothing carries over between
 * runs: a later run replaces the document of a date instead of adding to it.
 */
import { onSchedule } from 'firebase-functions/v2/scheduler'
import { addDays, dangerouslyStartOfDayUTC, formatDateId } from '#/domain/dates'
import { GlobalStatistics, TrafficLightColor } from '#/domain/lights/traffic-light'
import { dayAt } from '#/domain/people/person-day'
import { database } from './setup'

async function countLights(date: Date, light: TrafficLightColor): Promise<number> {
  const lights = database
    .collectionGroup('traffic_lights')
    .where('date', '==', dangerouslyStartOfDayUTC(date))
    .where('light', '==', light)
  // An aggregate query returns only the number, without transferring the matching documents.
  return (await lights.count().get()).data().count
}

/** Counts green and yellow lights for every date that is today somewhere on earth. */
export const countAllLights = onSchedule(
  { schedule: '*/10 * * * *', timeZone: 'UTC' },
  async () => {
    const now = new Date()
    const utcDay = dayAt({ timezoneOffset: 0 }, now)
    // Local dates are at most one day from the UTC date. At 11:00 UTC on 5 May, it is already 6
    // May at UTC+14 and still 4 May at UTC-12.
    await Promise.all(
      [-1, 0, 1].map(async distance => {
        const date = addDays(utcDay, distance)
        const [greenLightCount, yellowLightCount] = await Promise.all([
          countLights(date, TrafficLightColor.green),
          countLights(date, TrafficLightColor.yellow),
        ])
        const day = new GlobalStatistics({
          date,
          greenLightCount,
          yellowLightCount,
          createdAt: now,
          updatedAt: now,
        })
        await database.doc(`global_statistics/${formatDateId(date)}`).set(day.data())
      }),
    )
  },
)
