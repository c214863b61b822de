/*
 * Checks which rows of a home table remain visible under the routine and to-do filters, and how
 * the remaining routines are numbered and folded. `table` builds the normalized state from rows
 * and marker strings, and the filters return ids in table order, which the tests join into one
 * string. Numbering and folding both start from the filtered ids, not from the whole table.
 */
import { expect, test } from 'vitest'
import { addDays, startOfDay } from '#/domain/dates'
import { RoutineRecordStatus, RoutineTime } from '#/domain/enums'
import { sampleRecord, sampleRoutine, sampleTodo } from '#/domain/testing/samples'
import type { NormalizedHomeTableItemState } from './home-table'
import { HomeTableItemInfo, HomeTableItemVariant, HomeTimeFilter } from './home-table-item'
import {
  filterRoutines,
  filterTodos,
  hasOpenItem,
  hideFoldedRoutines,
  numberRoutines,
  type RoutineFilter,
  type TodoFilter,
} from './home-table-view'
import { TodoStatus, TodoTime } from './todo'

/**
 * Read once, so that rows and filters agree on the day even if midnight passes during the run.
 */
const today = startOfDay(new Date())

type Changes = Parameters<HomeTableItemInfo['copyWith']>[0]

/**
 * Has no time of day unless `changes` sets one, so it passes the time filters. The row's id comes
 * from the routine, not from the record.
 */
const routine = (id: string, changes: Changes = {}) =>
  HomeTableItemInfo.fromRoutineRecord(
    sampleRecord({ date: today, time: [] }),
    sampleRoutine({ id }),
  ).copyWith(changes)

/**
 * Differs from a routine in its variant alone. Its member counts are null, not 0 as in rows from
 * `fromRoutineGroupOwner`.
 */
const group = (id: string, changes: Changes = {}) =>
  routine(id, { variant: HomeTableItemVariant.GroupOwner, ...changes })

/**
 * A string stands for a marker: it takes a place in the order but has no row in `dataById`. Ids
 * must be unique within a table, because a repeated id would replace the earlier row.
 */
const table = (...entries: (string | HomeTableItemInfo)[]): NormalizedHomeTableItemState => ({
  dataIdList: entries.map(entry => (typeof entry === 'string' ? entry : entry.id)),
  dataById: Object.fromEntries(
    entries.flatMap(entry => (typeof entry === 'string' ? [] : [[entry.id, entry]])),
  ),
})

/**
 * Hides the least that a filter can without `isAllRoutineVisible`: routines that are not due or
 * start later are still left out.
 */
const everything: RoutineFilter = {
  currentDate: today,
  isAllRoutineVisible: false,
  isCompletedRoutinesHidden: false,
  timeFilter: HomeTimeFilter.All,
}

const shown = (data: NormalizedHomeTableItemState, filter: Partial<RoutineFilter> = {}) =>
  filterRoutines(data, { ...everything, ...filter }).join(' ')

test('each filter hides the right routines', () => {
  const yesterday = addDays(today, -1)
  const later = { startDate: addDays(today, 1) }
  const rows = table(
    routine('open'),
    routine('skipped', { status: RoutineRecordStatus.skip }),
    routine('doneYesterday', { status: RoutineRecordStatus.success, date: yesterday }),
    routine('notDue', { status: RoutineRecordStatus.disabled }),
    routine('later', later),
    routine('morningAndNight', { time: [RoutineTime.Morning, RoutineTime.Night] }),
    routine('day', { time: [RoutineTime.Day] }),
    HomeTableItemInfo.fromTodo(sampleTodo({ id: 'todo', date: today })),
    'start',
    group('laterGroup', later),
    'end',
  )
  // The to-do is left out as well, and the future group goes together with its markers.
  expect(shown(rows)).toBe('open skipped doneYesterday morningAndNight day')
  // A skipped routine counts as completed. `doneYesterday` stays, because its row belongs to
  // another day than `currentDate`.
  expect(shown(rows, { isCompletedRoutinesHidden: true })).toBe(
    'open doneYesterday morningAndNight day',
  )
  // Brings back `notDue` and `later`, but neither the to-do nor the future group.
  expect(shown(rows, { isAllRoutineVisible: true })).toBe(
    'open skipped doneYesterday notDue later morningAndNight day',
  )
  // One matching time is enough, so `morningAndNight` stays. Routines without a time stay too.
  expect(shown(rows, { timeFilter: HomeTimeFilter.Morning })).toBe(
    'open skipped doneYesterday morningAndNight',
  )
})

test('hiding secrets also hides groups that contain nothing else', () => {
  const secret = { isSecret: true }
  // The group itself is not marked as secret. It has to go because its one routine is hidden, and
  // its markers go with it.
  const rows = table('start', group('g'), routine('a', secret), 'end', routine('b'))
  expect(shown(rows)).toBe('start g a end b')
  expect(shown(rows, { areSecretsHidden: true })).toBe('b')
})

test('only to-dos of the selected day are shown, and done ones are hidden only today', () => {
  const yesterday = addDays(today, -1)
  const done = TodoStatus.success
  // The routine is there to show that `filterTodos` leaves out other variants.
  const rows = table(
    routine('routine'),
    ...[
      sampleTodo({ id: 'open', date: today, time: [] }),
      sampleTodo({ id: 'done', date: today, time: [], status: done }),
      sampleTodo({ id: 'night', date: today, time: [TodoTime.Night] }),
      sampleTodo({ id: 'doneYesterday', date: yesterday, time: [], status: done }),
    ].map(HomeTableItemInfo.fromTodo),
  )
  // Completed to-dos are hidden unless a case says otherwise, so the last case shows that a done
  // to-do of yesterday survives this setting.
  const todos = (changes: Partial<TodoFilter>) =>
    filterTodos(rows, {
      selectedDate: today,
      currentDate: today,
      isCompletedTodosHidden: true,
      timeFilter: HomeTimeFilter.All,
      ...changes,
    }).join(' ')
  expect(todos({ isCompletedTodosHidden: false })).toBe('open done night')
  expect(todos({})).toBe('open night')
  // `open` has no time and passes the filter, while `night` does not match.
  expect(todos({ timeFilter: HomeTimeFilter.Morning })).toBe('open')
  expect(todos({ selectedDate: yesterday })).toBe('doneYesterday')
})

// The last case keeps the row's status and moves its date, so it fails because of the day alone.
test.each([
  ['starts today', { startDate: today }, true],
  ['starts tomorrow', { startDate: addDays(today, 1) }, false],
  ['is done', { status: RoutineRecordStatus.success }, false],
  ['was open yesterday', { date: addDays(today, -1) }, false],
])('`hasOpenItem` is right about an item that %s', (_, changes, expected) => {
  const { Routine } = HomeTableItemVariant
  expect(hasOpenItem(table(routine('a', changes)), Routine, today)).toBe(expected)
})

const hidden = { status: RoutineRecordStatus.disabled }

// A null `startDate` counts as not started. Such a group loses its own row and markers, but its
// visible routine remains as an ungrouped one.
test.each([
  ['a group of hidden routines', [group('g'), routine('a', hidden)], ''],
  ['a future group of hidden ones', [group('g', { startDate: null }), routine('a', hidden)], ''],
  ['a future group', [group('g', { startDate: null }), routine('a')], 'a'],
  ['a group', [group('g'), routine('a')], 'start g a end'],
])('the right rows are shown for %s', (_, rows, expected) => {
  expect(shown(table('start', ...rows, 'end'))).toBe(expected)
})

// Numbers are taken before folding, so `c` and `d` keep 3 and 4 although `b` is no longer shown.
// Groups and markers use up no number.
test('folding a group hides its routines and keeps the numbers of the others', () => {
  const data = table(
    routine('a'),
    'start',
    group('g'),
    routine('b'),
    'end',
    'start',
    group('h'),
    routine('c'),
    'end',
    routine('d'),
  )
  const entries = filterRoutines(data, everything)
  expect(numberRoutines(entries, data.dataById)).toEqual({ a: 1, b: 2, c: 3, d: 4 })
  // Folding is looked up by group id. `h` is missing from the map and stays open, while `g` keeps
  // its own row and its markers.
  expect(hideFoldedRoutines(entries, data.dataById, { g: true }).join(' ')).toBe(
    'a start g end start h c end d',
  )
})
