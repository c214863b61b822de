/*
 * Checks which record statuses leave a routine with a row in `buildDayTable` on the first day of
 * its pause, later in the pause, on its finish day and on an ordinary day. For each case the table
 * is built once per status, and the statuses that produced a row are compared with the expected
 * ones.
 */
import { expect, it } from 'vitest'
import { RoutineRecordStatus } from '#/domain/enums'
import { sampleRecord, sampleRoutine, sampleVersion } from '#/domain/testing/samples'
import { localDay } from '#/domain/testing/time-zones'
import { buildDayTable } from './day-table'

const { success, rest, empty, disabled } = RoutineRecordStatus
const [yesterday, date] = [localDay('2024-05-06'), localDay('2024-05-07')]

it.each([
  { day: 'on the day its pause begins', end: { vacationStartDate: date }, shown: [success, rest] },
  { day: 'later in its pause', end: { vacationStartDate: yesterday }, shown: [success, rest] },
  { day: 'on the day it is finished', end: { finishDate: date }, shown: [] },
  { day: 'on any other day', end: {}, shown: [success, rest, empty, disabled] },
])('$day a routine is shown if its status is one of $shown', ({ end, shown }) => {
  const routine = sampleRoutine(end)
  // Yesterday's record is needed for `disabled`: a routine whose records are all disabled is not
  // due in the week and would get no row, whatever its dates.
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
