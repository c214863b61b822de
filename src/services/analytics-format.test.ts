import { expect, test } from 'vitest'
import { Routine } from '#/domain/routines/routine'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { checkModification } from './analytics-format'

test('an edit is reported with its changes, but without the texts of a private routine', () => {
  const routine = new Routine({ startDate: new Date(2025, 5, 1) } as ConstructorParameters<
    typeof Routine
  >[0])
  const before = RoutineRecordTemplate.getDefault().copyWith({
    title: 'Read',
    category: ['a', 'b'],
    isAlarmEnabled: true,
    alarmTime: 0,
  })
  // A different order alone does not count as a change.
  const after = before.copyWith({ title: 'Write', category: ['b', 'a'], alarmTime: 60 })
  const report = (from: RoutineRecordTemplate, to: RoutineRecordTemplate) =>
    checkModification(
      { routine, recordTemplate: from },
      { routine, recordTemplate: to },
      new Date(2025, 5, 4, 23),
    )
  expect(report(before, after)).toMatchObject({
    Title: 'Write',
    'Start Date': '2025-06-01',
    FromStartToFixed: 3,
    'Fixed List': ['제목'],
    'Fixed Detail': ['Read -> Write'],
    Alarm: 'Push',
    Secret: 'X',
  })

  const hidden = after.copyWith({ occasion: 'Noon', reason: 'Health', isSecret: true })
  for (const [from, to] of [
    [before, hidden],
    [hidden, before],
  ] as const) {
    expect(report(from, to)).toMatchObject({ Title: '', 'Fixed List': ['비밀루틴'] })
    expect(JSON.stringify(report(from, to))).not.toMatch(/Read|Write|Noon|Health/)
  }
})
