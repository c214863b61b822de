import { expect, test } from 'vitest'
import { Routine } from '#/domain/routines/routine'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { checkModification } from './analytics-format'

test('an edit is reported with what it changed; a mere new order is no change', () => {
  const routine = new Routine({ startDate: new Date(2025, 5, 1) } as ConstructorParameters<
    typeof Routine
  >[0])
  const before = RoutineRecordTemplate.getDefault().copyWith({
    title: 'Read',
    category: ['a', 'b'],
    isAlarmEnabled: true,
    alarmTime: 0,
  })
  const after = before.copyWith({
    title: 'Write',
    category: ['b', 'a'],
    isSecret: true,
    alarmTime: 60,
  })
  const report = checkModification(
    { routine, recordTemplate: before },
    { routine, recordTemplate: after },
    new Date(2025, 5, 4, 23),
  )
  expect(report).toMatchObject({
    'Start Date': '2025-06-01',
    FromStartToFixed: 3,
    'Fixed List': ['제목', '비밀루틴'],
    'Fixed Detail': ['', 'false -> true'],
    Alarm: 'Push',
    Secret: 'O',
  })
})
