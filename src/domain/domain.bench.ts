/*
 * Measures two calculations and returns named figures: the records of 200 routines for one week,
 * and the recurrence check for a year of days, which is repeated with the rrule package for
 * comparison. The sample data is built before the clock starts, and `time` runs the work five
 * times and keeps the middle duration. The last figure is a ratio of two such medians, not a
 * duration.
 */
import { addDays, daysBetween, firstDay } from './dates'
import { isWithinRecurrenceDay } from './routines/recurrence'
import { calculateRecordsOfRoutines } from './routines/routine-days'
import { recurrencesOfAllKinds, toRRule, utcDay } from './testing/rrule'
import { sampleRecord, sampleRoutine, sampleVersion } from './testing/samples'

interface Measurement {
  name: string
  value: number
  unit: string
  aim?: number
}

/** The median duration of several runs, in milliseconds. */
function time(run: () => void): number {
  const durations = Array.from({ length: 5 }, () => {
    const start = performance.now()
    run()
    return performance.now() - start
  })
  // Index 2 is the middle of the five sorted durations, so a single slow run hardly matters. It
  // has to move if the number of runs changes.
  return durations.sort((a, b) => a - b)[2]
}

function measureWeek(): number {
  const start = new Date(2024, 4, 5)
  const end = addDays(start, 6)
  const ids = Array.from({ length: 200 }, (_, index) => `routine-${index}`)
  const routines = ids.map(id => sampleRoutine({ id }))
  const records = ids.flatMap(routineId =>
    daysBetween(start, end).map(date => sampleRecord({ routineId, date })),
  )
  // The later versions have `validAfter` dates from 1 to 9 May, so some of them fall inside the
  // measured week of 5 to 11 May.
  const versions = Array.from({ length: 10 }, (_, index) =>
    sampleVersion({ validAfter: index === 0 ? firstDay() : new Date(2024, 4, index) }),
  )
  const templatesById = Object.fromEntries(ids.map(id => [id, versions]))
  const user = { userUid: 'kim', startedAt: null, restStartDate: null, restFinishDate: null }
  return time(() =>
    calculateRecordsOfRoutines({ start, end, user, routines, records, templatesById }),
  )
}

export async function bench(): Promise<Measurement[]> {
  const first = new Date(2024, 0, 1)
  const last = new Date(2024, 11, 31)
  const days = daysBetween(first, last)
  const versions = recurrencesOfAllKinds(
    sampleVersion({ recurrenceStartedAt: new Date(2023, 0, 1) }),
    1000,
  )
  const ours = time(() => {
    for (const targetTemplate of versions)
      for (const date of days) isWithinRecurrenceDay({ date, targetTemplate })
  })
  // Building the rule counts towards the measured time. `true` includes both end days, as `days`
  // does.
  const rules = time(() => {
    for (const version of versions) toRRule(version).between(utcDay(first), utcDay(last), true)
  })
  return [
    { name: 'The records of 200 routines for a week', value: measureWeek(), unit: 'ms' },
    { name: 'Which days of a year 1,000 routines fall on', value: ours, unit: 'ms' },
    { name: 'The same by the rrule package', value: rules, unit: 'ms' },
    { name: 'Times faster than the rrule package', value: rules / ours, unit: '×', aim: 10 },
  ]
}
