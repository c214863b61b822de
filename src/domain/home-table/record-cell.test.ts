/*
 * Checks what a table cell shows for a routine and for a group, and when a group is hidden. The
 * tests share one routine and one group copied from it, and change single fields with `copyWith`.
 */
import { expect, it } from 'vitest'
import { sampleRecord, sampleRoutine } from '#/domain/testing/samples'
import { HomeTableItemInfo, HomeTableItemVariant } from './home-table-item'
import { getRecordCellIcon, getRecordCellShortMemo, isOfEmptyGroup } from './record-cell'

const routine = HomeTableItemInfo.fromRoutineRecord(
  sampleRecord({ date: new Date() }),
  sampleRoutine(),
)
/**
 * Keeps the routine's icon, which appears once the timer is complete.
 */
const group = routine.copyWith({
  id: 'morning',
  variant: HomeTableItemVariant.GroupOwner,
  isTimerEnabled: true,
  groupedRoutineCount: 5,
  groupedRoutinePerformCount: 2,
})

it('a group whose members are hidden disappears with its markers', () => {
  const rows = { water: routine, morning: group }
  const shown = (ids: string[]) => ids.filter((id, index) => !isOfEmptyGroup(id, index, ids, rows))
  // `start` looks two places ahead, `morning` one ahead and `end` two back. With `water` in
  // between, none of them finds its counterpart.
  expect(shown(['start', 'morning', 'end', 'water'])).toEqual(['water'])
  expect(shown(['start', 'morning', 'water', 'end'])).toEqual(['start', 'morning', 'water', 'end'])
})

it('a cell shows the record of a routine or the progress of a group', () => {
  expect([getRecordCellIcon(routine), getRecordCellIcon(group)]).toEqual(['✅', ':timer_play:'])
  expect(getRecordCellIcon(group.copyWith({ isTimerComplete: true }))).toBe('✅')
  expect(getRecordCellIcon(routine.copyWith({ status: 'inactive' }))).toBe('')
  expect(getRecordCellShortMemo(group)).toBe('2/5')
})

it('a group with nothing to do looks neither finished nor startable', () => {
  const idle = group.copyWith({
    groupedRoutineCount: 0,
    groupedRoutinePerformCount: 0,
    isTimerComplete: true,
  })
  // The idle check comes first. Otherwise the finished timer would show the icon, and the memo
  // would read `0/0`.
  expect([getRecordCellIcon(idle), getRecordCellShortMemo(idle)]).toEqual(['', ''])
})
