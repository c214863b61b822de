/*
 * Checks the conversions between local times and UTC against real clock changes, going from local
 * time to moment and back to the day. The cache of clocks lasts from test to test, so the last one
 * needs a zone not used before it.
 */
import { expect, test, vi } from 'vitest'
import { localDay } from '#/domain/testing/time-zones'
import { dayIn, isTimeZone, momentOf, offsetAt, offsetsOf } from './time-zones'

test.each([
  ['Asia/Seoul', '2026-03-29 07:00', '2026-03-28T22:00Z'],
  ['Asia/Kolkata', '2026-03-29 07:00', '2026-03-29T01:30Z'],
  ['Europe/Berlin', '2026-03-28 07:00', '2026-03-28T06:00Z'],
  ['Europe/Berlin', '2026-03-29 07:00', '2026-03-29T05:00Z'],
  // Skipped: 1:59 is followed by 3:00.
  ['Europe/Berlin', '2026-03-29 02:30', '2026-03-29T01:30Z'],
  // This time occurs twice.
  ['Europe/Berlin', '2026-10-25 02:30', '2026-10-25T00:30Z'],
  ['Europe/Berlin', '2026-10-25 03:00', '2026-10-25T02:00Z'],
  ['America/New_York', '2026-11-01 01:30', '2026-11-01T05:30Z'],
  ['Australia/Lord_Howe', '2026-04-05 01:45', '2026-04-04T14:45Z'],
  // The day begins at 1:00.
  ['America/Santiago', '2026-09-06 00:30', '2026-09-06T04:30Z'],
  // The day ends at 23:00.
  ['America/Nuuk', '2026-03-28 23:15', '2026-03-29T00:15Z'],
])('in %s it is %s at %s', (timeZone, time, moment) => {
  const [day = '', clock = ''] = time.split(' ')
  const [hours, minutes] = clock.split(':').map(Number)
  // Minutes follow the clock face, not the time elapsed: 07:00 is 420 even when an hour was
  // skipped that night. For 23:15 in Nuuk, the earlier offset gives 01:15Z, already the next day,
  // so the later one gives 00:15Z.
  const found = momentOf(timeZone, localDay(day), hours! * 60 + minutes!)
  expect(found).toEqual(new Date(moment))
  expect(dayIn(timeZone, found)).toEqual(localDay(day))
})

test('offsets include daylight saving time and Ramadan, and invented time zones are refused', () => {
  // In 2025, Morocco still changed its clocks.
  vi.useFakeTimers({ now: new Date('2025-01-01') })
  // Sorted because offsets come in order of occurrence, from January here: −60, then −120.
  expect(offsetsOf('Europe/Berlin').sort()).toEqual([-120, -60])
  expect(offsetsOf('Africa/Casablanca').sort()).toEqual([-60, 0])
  expect(offsetsOf('Asia/Seoul')).toEqual([-540])
  vi.useRealTimers()
  // "Mars/Base" passes the pattern, but Intl throws.
  expect(['UTC', 'Mars/Base', '', 7].map(isTimeZone)).toEqual([true, false, false, false])
})

test('differently capitalised names of a time zone share one cached clock', () => {
  const keeping = vi.spyOn(Map.prototype, 'set')
  const names = ['Asia/Tokyo', 'asia/tokyo', 'aSIA/TokyO']
  const offsets = names.map(name => isTimeZone(name) && offsetAt(name, new Date()))
  // Counted before `expect` runs, as the spy sees every Map.
  const kept = keeping.mock.calls.length
  keeping.mockRestore()
  expect([kept, ...offsets]).toEqual([1, -540, -540, -540])
})
