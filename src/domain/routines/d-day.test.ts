/*
 * Checks the countdown text of a goal against a fixed moment.
 */
import { expect, test } from 'vitest'
import { describeDDay } from './d-day'

/**
 * March 29, a minute before midnight: counting elapsed hours instead of calendar days would make
 * the 30th less than a day away.
 */
const now = new Date(2026, 2, 29, 23, 59)
const startDate = new Date(2026, 2, 1)
const on = (day: number) => new Date(2026, 2, day)

test.each([
  ['tomorrow, a minute away', { startDate, finishDate: on(30) }, ' D-1'],
  ['in two days', { startDate, finishDate: on(31) }, ' D-2'],
  ['today', { startDate, finishDate: on(29) }, ' D-day🎉'],
  ['long ago', { startDate, finishDate: on(2) }, ' D-day🎉'],
  ['never', { startDate, finishDate: null }, ''],
  ['tomorrow, but is reached', { startDate, finishDate: on(30), completedAt: on(28) }, ''],
])('a goal that ends %s', (_, goal, text) => {
  expect(describeDDay({ completedAt: null, ...goal }, now)).toBe(text)
})
