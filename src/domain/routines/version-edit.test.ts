/*
 * Checks how an edit made in a form is merged into the stored versions of a routine or group. The
 * tests find the changed settings by comparing the opened version with the edited one, or name
 * them directly, then pass them to editVersions with a range of days. There, `seen` is what the
 * person had on screen, while the stored versions may already hold another device's changes. Most
 * results are compared as short texts of day, title and secrecy.
 */
import { expect, test } from 'vitest'
import { sampleVersion } from '#/domain/testing/samples'
import { describeInTimeZones, localDay } from '#/domain/testing/time-zones'
import { RoutineGroupOwnerTemplate } from './routine-group'
import type { RoutineRecordTemplate } from './routine-record-template'
import { getSettings, readChoices, readOwnSettings } from './routine-settings'
import { changedSettings, editVersions, pickChangedSettings } from './version-edit'

/**
 * The id equals the day, but a copy made with copyWith keeps its original's id. The expected texts
 * therefore also check that a version written for another day gets that day's id.
 */
const version = (day: string, title: string, others = {}) =>
  sampleVersion({ id: day, title, validAfter: localDay(day), ...others })

/**
 * Cuts the year from the id, so "2024-05-10" becomes "05-10" and the first version, from 1970,
 * reads "01-01".
 */
const describe = (versions: readonly RoutineRecordTemplate[]) =>
  versions.map(({ id, title, isSecret }) => `${id.slice(5)} ${title}${isSecret ? ' (secret)' : ''}`)

const SECRET = { isSecret: true }
const run = (others = {}) => version('1970-01-01', 'Run', others)

test('saving a form without changes writes nothing', () => {
  // Many settings are filled in, so that one lost on the way through the form shows up as a
  // change.
  const opened = sampleVersion({
    ...{ reason: 'Health', occasion: 'At noon', category: ['Sport'], highlightColor: '#FFEDED' },
    ...{
      isSecret: true,
      isAlarmEnabled: true,
      isSoundAlarm: true,
      alarmTime: 720,
      alarmOffset: 60,
    },
    ...{ recurrenceInterval: 2, recurrenceMonthDay: [3], recurrenceMonth: [4] },
  })
  const choices = { ...readChoices(opened), goalCount: null }
  const saved = getSettings(readOwnSettings(opened), choices)
  expect(pickChangedSettings(opened, saved)).toEqual({})
  // Comparing with an empty object yields the names of the settings that count in an edit. The
  // form has to return each of them except routineId, which it does not hold; a new setting that
  // the form forgets fails here.
  const settings = Object.keys(pickChangedSettings({}, opened.data()))
  expect(Object.keys(saved)).toEqual(
    expect.arrayContaining(settings.filter(n => n !== 'routineId')),
  )
})

test('a new start of the recurrence only matters if not every day or week counts', () => {
  // With interval 1 each day or week counts wherever counting begins. With interval 3 the start
  // decides which ones are due, so moving it is a real change.
  const isChanged = (recurrenceInterval: number) => {
    const opened = sampleVersion({ recurrenceInterval })
    const moved = opened.copyWith({ recurrenceStartedAt: localDay('2024-05-10') })
    return changedSettings(opened.data(), moved.data()).length > 0
  }
  expect([1, 3].map(isChanged)).toEqual([false, true])
})

test('timers that two devices set for members of a group are all kept', () => {
  const group = (timerInfo: Record<string, number>) =>
    new RoutineGroupOwnerTemplate({
      ...sampleVersion(),
      routineGroupOwnerId: 'morning',
      timerInfo,
    })
  const [opened, edited] = [group({ run: 60, read: 60, left: 60 }), group({ run: 300, read: 60 })]
  const changed = changedSettings(opened.data(), edited.data())
  // Timers are merged per routine id. The edit set run to 300 and removed left, so both changes
  // win. It did not touch read, so the stored 600 stays, and joined, which the form never had, is
  // kept.
  const stored = [group({ run: 60, read: 600, left: 60, joined: 90 })]
  const days = { from: opened.validAfter, to: localDay('2034-05-10') }
  const [next] = editVersions(stored, { edited, changed, seen: [], ...days })
  expect(next?.timerInfo).toEqual({ run: 300, read: 600, joined: 90 })
})

test.each([
  {
    name: 'a reminder is switched on with the time that the form shows',
    today: { isAlarmEnabled: false, isSoundAlarm: true, alarmTime: 1080, alarmOffset: 0 },
    edit: { isAlarmEnabled: true },
  },
  {
    name: 'a new time for a one-day reminder switches it on for all days',
    today: { isAlarmEnabled: true, alarmTime: 1080, alarmOffset: 0 },
    edit: { alarmTime: 1140 },
  },
  {
    name: 'a new title keeps its icon',
    today: { icon: '🔥', title: '🔥 Run' },
    edit: { title: '🔥 Run far' },
  },
])('settings that belong together change together: $name', ({ today, edit }) => {
  const opened = version('2024-05-10', '✅ Run', today)
  const seen = [run(), opened, version('2024-05-11', '✅ Run')]
  const edited = opened.copyWith(edit)
  const changed = changedSettings(opened.data(), edited.data())
  const days = { from: opened.validAfter, to: localDay('2034-05-10') }
  // The first result is the 1970 version. The edit also reaches the version of 05-11, and `later`
  // is empty only if the related settings moved along: had just the switch been copied, 05-11
  // would keep its own alarm time and remain a separate version.
  const [, next, ...later] = editVersions(seen, { edited, changed, seen, ...days })
  expect(next).toMatchObject({ ...today, ...edit })
  expect(later).toEqual([])
})

describeInTimeZones('an edit of the settings', () => {
  test.each([
    ['of one day ends at midnight', '05-10', '05-10', ['05-10 Edit', '05-11 Run', '05-20 Swim']],
    ['of one day keeps a version of the next day', '05-19', '05-19', ['05-19 Edit', '05-20 Swim']],
    ['without an end replaces later versions', '05-10', '12-31', ['05-10 Edit']],
    ['replaces a version of the same day', '05-20', '12-31', ['05-20 Edit']],
  ])('%s', (_name, from, to, expected) => {
    const seen = [run(), version('2024-05-20', 'Swim')]
    // The edited copy comes from the version in effect on the first day: Swim for 05-20, otherwise
    // Run. A one-day edit on 05-10 needs Run again from 05-11, but on 05-19 the next day already
    // has Swim.
    const edited = seen[from === '05-20' ? 1 : 0].copyWith({ title: 'Edit' })
    const [first, last] = [from, to].map(day => localDay(`2024-${day}`))
    const edit = { seen, edited, changed: ['title'], from: first, to: last }
    const once = editVersions(seen, edit)
    expect(describe(once)).toEqual(['01-01 Run', ...expected])
    // A device that was closed too early sends the edit again.
    expect(editVersions(once, edit)).toEqual(once)
  })

  test.each([
    ['all days, including past ones', () => [run(SECRET)], '1970-01-01', ['01-01 Edit (secret)']],
    [
      'from an earlier day on',
      () => [run(), version('2024-05-01', 'Run', SECRET)],
      '2024-05-10',
      ['01-01 Run', '05-01 Run (secret)', '05-10 Edit (secret)'],
    ],
    [
      'later days',
      () => [run(), version('2024-05-15', 'Run', SECRET)],
      '2024-05-10',
      ['01-01 Run', '05-10 Edit', '05-15 Edit (secret)'],
    ],
  ])('keeps secret what another device has made secret: %s', (_name, stored, from, expected) => {
    const edited = run().copyWith({ title: 'Edit' })
    const days = { from: localDay(from), to: localDay('2034-05-10') }
    // `seen` lacks the secrecy that the stored versions have, and only the title counts as
    // changed. In the last case the title reaches 05-15 too, yet that version stays separate
    // because it alone is secret.
    const edit = { seen: [run()], edited, changed: ['title'], ...days }
    expect(describe(editVersions(stored(), edit))).toEqual(expected)
  })

  test.each([
    [{ title: 'Therapy' }, ['01-01 Therapy (secret)']],
    [{ highlightColor: '#FFEDED' }, ['01-01 Run', '05-10 Run (secret)']],
  ])('never publishes what was written in secret: %o', (changes, expected) => {
    const seen = [run(), version('2024-05-10', 'Run', SECRET)]
    // The copy is taken from the secret version and applied to all days. A title written there
    // makes the public first version secret as well, while a colour reveals nothing and leaves it
    // public.
    const edited = seen[1].copyWith(changes)
    const days = { from: localDay('1970-01-01'), to: localDay('2034-05-10') }
    const edit = { seen, edited, changed: Object.keys(changes), ...days }
    expect(describe(editVersions(seen, edit))).toEqual(expected)
  })

  test.each([false, true])('keeps a secret name that the person has not seen: %s', isLate => {
    // The person makes a routine public after seeing it as secret "Run". If the stored title has
    // since become "Therapy", it stays secret; a new colour does not prevent publishing. Both
    // answers of isEditedSince must lead to the same result.
    const edit = { seen: [run(SECRET)], edited: run(), changed: ['isSecret'] }
    const days = { from: localDay('1970-01-01'), to: localDay('2034-05-10') }
    const publish = (changes: object) => {
      const stored = [run({ ...SECRET, ...changes })]
      return describe(editVersions(stored, { ...edit, ...days, isEditedSince: () => isLate }))
    }
    expect(publish({ title: 'Therapy' })).toEqual(['01-01 Therapy (secret)'])
    expect(publish({ highlightColor: '#FFEDED' })).toEqual(['01-01 Run'])
  })

  test('without changes applies the form to all days, but keeps other devices’ settings', () => {
    const seen = [run(), version('2024-05-10', 'Run far')]
    const days = { from: localDay('1970-01-01'), to: localDay('2034-05-10') }
    // With no changed names, the whole form is applied, so both versions become equal and one is
    // left.
    const edit = { seen, edited: seen[1], changed: [], ...days }
    expect(describe(editVersions(seen, edit))).toEqual(['01-01 Run far'])
    // Now the stored versions are secret although the person saw them as public, and that secrecy
    // has to survive.
    const stored = seen.map(old => old.copyWith(SECRET))
    expect(describe(editVersions(stored, edit))).toEqual(['01-01 Run far (secret)'])
  })
})
