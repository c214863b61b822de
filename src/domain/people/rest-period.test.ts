import { expect, test } from 'vitest'
import { judgeRestPicks, pickRestDay, type RestPicks } from './rest-period'

const day = (date: number) => new Date(2026, 2, date)

test.each([
  [[], null, null, 'noStart'],
  [[10], 10, null, 'noFinish'],
  [[10, 8], 8, null, 'noFinish'],
  [[10, 10], 10, 10, 'complete'],
  [[10, 38], 10, 38, 'complete'],
  [[10, 39], 10, 39, 'tooLong'],
  [[10, 12, 11], 11, null, 'noFinish'],
])('tapping the days %j selects %s to %s: %s', (taps, start, finish, verdict) => {
  const picks = taps.map(day).reduce<RestPicks>(pickRestDay, { start: null, finish: null })
  expect(picks).toEqual({ start: start && day(start), finish: finish && day(finish) })
  expect(judgeRestPicks(picks)).toBe(verdict)
})
