/*
 * Checks the search for a routine's first due weekday within the week from its start date.
 */
import { expect, test } from 'vitest'
import { localDay } from '#/domain/testing/time-zones'
import { getRealStartDate } from './recurrence-day'

test('the real start of a routine is the first day that falls on its weekdays', () => {
  const wednesday = localDay('2024-05-01')
  expect(getRealStartDate(wednesday, ['MO', 'WE'])).toEqual(wednesday)
  expect(getRealStartDate(wednesday, ['TU', 'SU'])).toEqual(localDay('2024-05-05'))
  // A code with a position equals no plain weekday.
  expect(getRealStartDate(wednesday, ['1WE'])).toBeUndefined()
})
