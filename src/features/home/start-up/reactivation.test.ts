/*
 * Checks which greeting a number of missed days leads to, and who counts as possibly gone, against
 * a fixed today of 30 March 2026.
 */
import { expect, test } from 'vitest'
import { addDays, startOfDay } from '#/domain/dates'
import { countIdleDays, findReactivation, mayHaveLeft } from './reactivation'

const today = startOfDay(new Date(2026, 2, 30))

test.each([
  ['yesterday', 1, undefined],
  ['two days ago', 2, undefined],
  ['three days ago', 3, 'greeting'],
  ['four days ago', 4, 'rest'],
  ['seven days ago', 7, 'rest'],
  ['no time in the last week', null, 'restart'],
])('chooses the greeting for people who were last active %s', (_, daysAgo, variant) => {
  // Today is not counted as missed: three days ago leaves two idle days, hence 'greeting', while
  // no record at all counts as seven.
  const lastDay = daysAgo === null ? undefined : addDays(today, -daysAgo)
  expect(findReactivation(countIdleDays(today, lastDay))?.variant).toBe(variant)
})

test('does not greet newcomers or people on vacation', () => {
  // 8e7 ms is about 22 hours, so the start falls late in its day; `since(2)` still passes because
  // only the day counts.
  const since = (days: number, restStartDate: Date | null = null) =>
    mayHaveLeft({ startedAt: new Date(+addDays(today, -days) + 8e7), restStartDate }, today)
  expect([since(1), since(2), since(9, today)]).toEqual([false, true, false])
  expect(mayHaveLeft({ startedAt: null, restStartDate: null }, today)).toBe(false)
})
