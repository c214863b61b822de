import { afterAll, beforeAll, describe } from 'vitest'

/** East and west of Greenwich, a zone where daylight saving time began at midnight, and UTC. */
const timeZones = ['Asia/Seoul', 'America/New_York', 'America/Sao_Paulo', 'UTC']

/** Moves the running test to another time zone. */
export function moveTo(timeZone: string | undefined): void {
  if (timeZone === undefined) delete process.env.TZ
  else process.env.TZ = timeZone
  const reached = Intl.DateTimeFormat().resolvedOptions().timeZone
  if (timeZone && reached !== timeZone) throw new Error(`Dates stayed in ${reached}`)
}

/**
 * Runs the tests in each zone. Create dates inside the tests, because test tables are built before
 * the zone changes.
 */
export const describeInTimeZones = (name: string, tests: () => void): void =>
  describe.each(timeZones)(`${name} in %s`, timeZone => {
    const home = process.env.TZ
    beforeAll(() => moveTo(timeZone))
    afterAll(() => moveTo(home))
    tests()
  })

/** Local midnight of a date such as `2024-05-10`. */
export function localDay(text: string): Date {
  const [year, month, day] = text.split('-').map(Number)
  return new Date(year, month - 1, day)
}
