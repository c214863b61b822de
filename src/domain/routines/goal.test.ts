/*
 * Checks that `editGoals` merges an edit into goals that have changed since, whatever the order in
 * which edits arrive.
 */
import { expect, test } from 'vitest'
import { editGoals, Goal } from './goal'

const now = new Date(2024, 2, 5)
const goal = (id: string, routines: string[], isSelected = false) =>
  new Goal({ id, userUid: 'kim', title: id, routines, isSelected, createdAt: now, updatedAt: now })

test('an edit of a goal is merged with edits of another device', () => {
  const before = goal('run', ['a', 'b', 'c'])
  const edit = { before, after: goal('run', ['c', 'new', 'b'], true) }
  const stored = [goal('run', ['a', 'b', 'x', 'c']), goal('read', [], true), goal('swim', [])]
  const once = editGoals(stored, edit)
  // The edit removes `a`, adds `new` and puts `c` first. `x`, which the edit does not know, stays.
  const routines = ['x', 'c', 'new', 'b']
  expect(once).toEqual([goal('run', routines, true), goal('read', []), goal('swim', [])])
  // Applying the same edit twice must change nothing more.
  expect(editGoals(once, edit)).toEqual(once)
  // An edit of a deleted goal does not deselect another goal.
  expect(editGoals(stored.slice(1), edit)).toEqual(stored.slice(1))
})

test('a goal that one device completes and another selects leaves the home screen', () => {
  const open = goal('run', [])
  const completed = { before: open, after: open.copyWith({ completedAt: now }) }
  const chosen = { before: open, after: open.copyWith({ isSelected: true }) }
  const other = goal('read', [], true)
  const reached = [open.copyWith({ completedAt: now }), other]
  // The late selection finds a completed goal, so it neither selects `run` nor deselects `read`.
  expect(editGoals(editGoals([open, other], completed), chosen)).toEqual(reached)
  // In reverse order, completing the goal clears the selection that was already stored.
  const [run] = editGoals(editGoals([open], chosen), completed)
  expect(run).toMatchObject({ completedAt: now, isSelected: false })
})
