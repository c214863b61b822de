import { expect, test } from 'vitest'
import { sampleVersion } from '#/domain/testing/samples'
import { describeInTimeZones, localDay } from '#/domain/testing/time-zones'
import { RoutineGroupOwnerTemplate } from './routine-group'
import type { RoutineRecordTemplate } from './routine-record-template'
import { getSettings, readChoices, readOwnSettings } from './routine-settings'
import { changedSettings, editVersions, pickChangedSettings } from './version-edit'

const version = (day: string, title: string, others = {}) =>
  sampleVersion({ id: day, title, validAfter: localDay(day), ...others })

const describe = (versions: readonly RoutineRecordTemplate[]) =>
  versions.map(({ id, title, isSecret }) => `${id.slice(5)} ${title}${isSecret ? ' (secret)' : ''}`)

const SECRET = { isSecret: true }
const run = (others = {}) => version('1970-01-01', 'Run', others)

test('a form that is saved as it was opened writes nothing', () => {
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
  const settings = Object.keys(pickChangedSettings({}, opened.data()))
  expect(Object.keys(saved)).toEqual(
    expect.arrayContaining(settings.filter(n => n !== 'routineId')),
  )
})

test('times that two phones give to members of a group all hold', () => {
  const group = (timerInfo: Record<string, number>) =>
    new RoutineGroupOwnerTemplate({
      ...sampleVersion(),
      routineGroupOwnerId: 'morning',
      timerInfo,
    })
  const [opened, edited] = [group({ run: 60, read: 60, left: 60 }), group({ run: 300, read: 60 })]
  const changed = changedSettings(opened.data(), edited.data())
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
    name: 'the new time of a reminder that was for one day rings on all',
    today: { isAlarmEnabled: true, alarmTime: 1080, alarmOffset: 0 },
    edit: { alarmTime: 1140 },
  },
  {
    name: 'a title names the emoji with which a success is recorded',
    today: { icon: '🔥', title: '🔥 Run' },
    edit: { title: '🔥 Run far' },
  },
])('settings that belong together go along: $name', ({ today, edit }) => {
  const opened = version('2024-05-10', '✅ Run', today)
  const seen = [run(), opened, version('2024-05-11', '✅ Run')]
  const edited = opened.copyWith(edit)
  const changed = changedSettings(opened.data(), edited.data())
  const days = { from: opened.validAfter, to: localDay('2034-05-10') }
  const [, next, ...later] = editVersions(seen, { edited, changed, seen, ...days })
  expect(next).toMatchObject({ ...today, ...edit })
  expect(later).toEqual([])
})

describeInTimeZones('an edit of the settings', () => {
  test.each([
    ['of one day ends at midnight', '05-10', '05-10', ['05-10 Edit', '05-11 Run', '05-20 Swim']],
    ['before a change leaves it', '05-19', '05-19', ['05-19 Edit', '05-20 Swim']],
    ['from a day on replaces what follows', '05-10', '12-31', ['05-10 Edit']],
    ['replaces a version of its day', '05-20', '12-31', ['05-20 Edit']],
  ])('%s', (_name, from, to, expected) => {
    const seen = [run(), version('2024-05-20', 'Swim')]
    const edited = seen[from === '05-20' ? 1 : 0].copyWith({ title: 'Edit' })
    const [first, last] = [from, to].map(day => localDay(`2024-${day}`))
    const edit = { seen, edited, changed: ['title'], from: first, to: last }
    const once = editVersions(seen, edit)
    expect(describe(once)).toEqual(['01-01 Run', ...expected])
    // A phone that was closed right after it does so again.
    expect(editVersions(once, edit)).toEqual(once)
  })

  test.each([
    ['all days, past ones too', () => [run(SECRET)], '1970-01-01', ['01-01 Edit (secret)']],
    [
      'the days from an earlier one on',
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
  ])('keeps what another phone has made secret: %s', (_name, stored, from, expected) => {
    const edited = run().copyWith({ title: 'Edit' })
    const days = { from: localDay(from), to: localDay('2034-05-10') }
    const edit = { seen: [run()], edited, changed: ['title'], ...days }
    expect(describe(editVersions(stored(), edit))).toEqual(expected)
  })

  test.each([
    [{ title: 'Therapy' }, ['01-01 Therapy (secret)']],
    [{ highlightColor: '#FFEDED' }, ['01-01 Run', '05-10 Run (secret)']],
  ])('shows nobody what was written in secret: %o', (changes, expected) => {
    const seen = [run(), version('2024-05-10', 'Run', SECRET)]
    const edited = seen[1].copyWith(changes)
    const days = { from: localDay('1970-01-01'), to: localDay('2034-05-10') }
    const edit = { seen, edited, changed: Object.keys(changes), ...days }
    expect(describe(editVersions(seen, edit))).toEqual(expected)
  })

  test('that changes nothing gives all days what the form shows, and keeps what it never saw', () => {
    const seen = [run(), version('2024-05-10', 'Run far')]
    const days = { from: localDay('1970-01-01'), to: localDay('2034-05-10') }
    const edit = { seen, edited: seen[1], changed: [], ...days }
    expect(describe(editVersions(seen, edit))).toEqual(['01-01 Run far'])
    const stored = seen.map(old => old.copyWith(SECRET))
    expect(describe(editVersions(stored, edit))).toEqual(['01-01 Run far (secret)'])
  })
})
