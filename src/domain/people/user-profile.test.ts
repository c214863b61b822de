/*
 * Checks that the first-record date survives a change of time zone, both through the cache text
 * and through the document. The profile is written in one zone and read in another, so the zone
 * must be switched between those steps and restored after each test.
 */
import { afterEach, expect, test } from 'vitest'
import { formatDateId } from '#/domain/dates'
import { moveTo } from '#/domain/testing/time-zones'
import { UserProfile } from './user-profile'

const home = process.env.TZ
afterEach(() => moveTo(home))

test.each([
  ['in the evening, before flying east', 'America/New_York', 'Asia/Seoul', [2024, 2, 4, 20]],
  ['in the morning, before flying west', 'Asia/Seoul', 'America/New_York', [2024, 2, 4, 7]],
] as const)('a start %s keeps its date', (_, from, to, [year, month, day, hour]) => {
  moveTo(from)
  const startedAt = new Date(year, month, day, hour)
  const read = (stored: object) =>
    UserProfile.from({ id: 'mia', ref: { path: 'users/mia' }, data: () => ({ ...stored }) })
  const profile = read({ startedAt, startedOn: formatDateId(startedAt) })
  expect(profile.startedAt).toEqual(startedAt)

  moveTo(to)
  const cached = UserProfile.deserialize(profile.serialize())
  // 20:00 on 4 March in New York is already 10:00 on 5 March in Seoul, so `startedOn` has to pull
  // the moment back.
  for (const { startedAt: start } of [cached, read(profile.data())])
    expect(formatDateId(start!)).toBe('2024-03-04')
  // Older profiles have only the moment, and other people's profiles can contain anything.
  for (const startedOn of [undefined, null, 'yesterday'])
    expect(read({ startedAt, startedOn }).startedAt).toEqual(startedAt)
})
