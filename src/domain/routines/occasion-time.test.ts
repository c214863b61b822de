/*
 * Checks how Korean clock texts sort and which minute numbers they become, with 03:59 ending the
 * day.
 */
import { expect, test } from 'vitest'
import { parseTimeString, timeSort } from './occasion-time'

test('occasions are sorted by time from 4 a.m. on, and those without a time come last', () => {
  const texts = ['오후 xx:30', '오전 03:59', '오전 12:30', '오후 12:00', '오전 04:00']
  expect(texts.sort(timeSort).map(parseTimeString)).toEqual([0, 480, 1230, 1439, 2000])
})
