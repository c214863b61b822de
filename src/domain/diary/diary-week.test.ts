/*
 * Checks how a week of diaries is put together from stored diaries and the template's questions.
 * `build` covers Monday to Sunday with Thursday as today, so indexes 0 to 2 of the result are past
 * days. `diary` and `template` share one `updatedAt`, the value that decides whether an answer to
 * a removed question stays visible.
 */
import { expect, test } from 'vitest'
import { addDays } from '#/domain/dates'
import { localDay } from '#/domain/testing/time-zones'
import { DailyRetrospect, DailyRetrospectTemplate } from './daily-retrospect'
import { buildWeekDailyRetrospects } from './diary-week'

const monday = localDay('2024-03-11')
const written = localDay('2024-03-01')
const times = { createdAt: written, updatedAt: written }

const template = new DailyRetrospectTemplate({
  ...times,
  userUid: 'kim',
  items: [
    { label: 'Best', enabled: true },
    { label: 'Worst', enabled: false },
    { label: 'New', enabled: true },
    { label: 'Back', enabled: true },
  ],
})

const answer = (label: string, contents: string, enabled = true) => ({
  label,
  contents,
  enabled,
  secret: false,
  isAppliedInSecretRetrospectCount: false,
})

/**
 * Covers the ways an item can differ from the template: `Worst` is switched off there, `Gone` is
 * missing, `Best` is still asked, and `Back` was hidden but is asked again.
 */
const diary = (offset: number) =>
  new DailyRetrospect({
    ...times,
    userUid: 'kim',
    date: addDays(monday, offset),
    icon: '😀',
    items: [
      answer('Worst', 'Rain'),
      answer('Gone', ''),
      answer('Best', 'Soup'),
      answer('Back', 'Old', false),
    ],
  })

const build = (stored: DailyRetrospect[]) =>
  buildWeekDailyRetrospects({
    stored,
    template,
    startDate: monday,
    finishDate: addDays(monday, 6),
    today: addDays(monday, 3),
  })

test('past diaries keep their questions, later ones ask the current questions', () => {
  const past = diary(1)
  const week = build([past, diary(3)])
  expect(week).toHaveLength(7)
  expect(week[1]).toBe(past)
  // `Worst` is hidden because both dates are 1 March and the comparison is strict. `Gone` has no
  // contents, so it is dropped.
  expect(week[3]!.items).toEqual([
    answer('Best', 'Soup'),
    answer('New', ''),
    answer('Back', 'Old'),
    answer('Worst', 'Rain', false),
  ])
  expect(week[0]).toMatchObject({
    id: '2024-03-11',
    icon: '😐',
    items: [answer('Best', ''), answer('New', ''), answer('Back', '')],
  })
  // Another device has answered a question after it was removed.
  const late = build([diary(3).copyWith({ updatedAt: monday })])[3]!
  // 11 March is later than the template's 1 March, so the answer stays enabled.
  expect(late.items.at(-1)).toEqual(answer('Worst', 'Rain'))
  // An unchanged diary stays the same object, so that nothing is rendered again.
  expect(build([week[3]!])[3]).toBe(week[3])
})
