import { expect, it } from 'vitest'
import { RoutineRecordStatus } from '#/domain/enums'
import { sampleRecord, sampleRoutine, sampleVersion } from '#/domain/testing/samples'
import { localDay } from '#/domain/testing/time-zones'
import { buildDayTable } from './day-table'

const { success, rest, empty, disabled } = RoutineRecordStatus
const [yesterday, date] = [localDay('2024-05-06'), localDay('2024-05-07')]

it.each([
  { day: 'of its pause', end: { vacationStartDate: date }, shown: [success, rest] },
  { day: 'after that', end: { vacationStartDate: yesterday }, shown: [success, rest] },
  { day: 'on which it is finished', end: { finishDate: date }, shown: [success, rest] },
  { day: 'like any other', end: {}, shown: [success, rest, empty, disabled] },
])('on the day $day a routine shows if it is $shown', ({ end, shown }) => {
  const routine = sampleRoutine(end)
  const showsWhen = (status: RoutineRecordStatus) =>
    buildDayTable({
      date,
      routines: [routine],
      records: {
        [routine.id]: [sampleRecord({ date: yesterday }), sampleRecord({ date, status })],
      },
      versions: { [routine.id]: [sampleVersion()] },
      groups: [],
      groupVersions: {},
      todos: [],
      order: [],
    }).length > 0
  expect([success, rest, empty, disabled].filter(showsWhen)).toEqual(shown)
})
