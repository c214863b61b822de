import { core } from '#/data/core'
import { changedFields } from '#/domain/changes'
import { Goal, type GoalRoutineItem, type GoalWithRoutines } from '#/domain/routines/goal'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { inBackground } from '#/platform/background'
import { refreshAppWidgets } from '#/services/widget-refresh'
import { useAppSelector, useAppStore } from '#/store/hooks'

/**
 * The goals with their routines. A goal shows as soon as it is known: until its routines have been
 * read, which takes long without a network, those that Home holds stand in.
 */
export function useGoals(): GoalWithRoutines[] {
  const { goals, goalsWithRoutine } = useAppSelector(({ goal }) => goal)
  const selectedDate = useAppSelector(({ home }) => home.selectedDate)
  const versions = useAppSelector(state => state.routineRecordTemplate.routineRecordTemplates)
  const read = new Map(goalsWithRoutine.flatMap(goal => goal.routines).map(item => [item.id, item]))

  function findItem(id: string): GoalRoutineItem | [] {
    const held = getEffectiveTemplate({ allTemplates: versions[id], selectedDate })
    return read.get(id) ?? (held ? { id, title: held.title, isCompleted: false } : [])
  }

  return goals.map(goal => ({
    ...goal,
    routines: goal.routines
      .flatMap(findItem)
      .sort((one, other) => Number(one.isCompleted) - Number(other.isCompleted)),
  }))
}

type GoalChanges = Parameters<Goal['copyWith']>[0]

/** Nobody waits for these: the goals' listener shows each write at once. */
export function useGoalRepoLogic() {
  const { getState } = useAppStore()
  const findGoal = (id: string) => getState().goal.goals.find(goal => goal.id === id)
  const write = (call: Promise<unknown>) => inBackground(call.then(refreshAppWidgets))

  function updateGoal(id: string, change: (stored: Goal) => GoalChanges): void {
    const stored = findGoal(id)
    if (!stored) return
    const changed = stored.copyWith(change(stored))
    write(core.goal.update(changed, changedFields(stored, changed)))
  }

  return {
    updateGoal,

    createGoal(fields: Pick<Goal, 'userUid' | 'title' | 'startDate' | 'finishDate'>): void {
      const now = new Date()
      core.goal.set(new Goal({ ...fields, createdAt: now, updatedAt: now }))
      refreshAppWidgets()
    },

    /** Pins this goal and no other, or with null none. */
    pinGoal(id: string | null): void {
      const changed = getState()
        .goal.goals.filter(goal => goal.isSelected !== (goal.id === id))
        .map(goal => goal.copyWith({ isSelected: goal.id === id }))
      write(core.goal.bulkUpdate(changed, ['isSelected']))
    },

    completeGoal: (id: string) =>
      updateGoal(id, () => ({ isSelected: false, completedAt: new Date() })),

    deleteGoal(id: string): void {
      const stored = findGoal(id)
      if (stored) write(core.goal.delete(stored))
    },
  }
}
