import { useEffect } from 'react'
import { core } from '#/data/core'
import type { Bookkeeping } from '#/domain/last-edits'
import type { RecordValues } from '#/domain/record'
import { Goal, type GoalRoutineItem, type GoalWithRoutines } from '#/domain/routines/goal'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { inBackground } from '#/platform/background'
import { refreshAppWidgets } from '#/services/widget-refresh'
import { editGoal } from '#/store/edit-goal'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { startGoalRoutines } from '#/store/live-data'

type Later = 'routines' | 'completedAt' | 'isSelected' | Bookkeeping
type NewGoal = Omit<RecordValues<typeof Goal.fields>, Later>

/**
 * The goals with their routines. Until the routines have loaded, which can take long offline, their
 * titles come from Home's data.
 */
export function useGoals(): GoalWithRoutines[] {
  const store = useAppStore()
  useEffect(() => startGoalRoutines(store), [store])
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

/** These changes are optimistic, so there is nothing to await. */
export function useGoalRepoLogic() {
  const store = useAppStore()
  const getGoals = () => store.getState().goal.goals

  return {
    createGoal(fields: NewGoal): void {
      const now = new Date()
      core.goal.set(new Goal({ ...fields, createdAt: now, updatedAt: now }))
      refreshAppWidgets()
    },

    /** Pins only this goal. Null unpins all goals. */
    pinGoal(id: string | null): void {
      if (id) editGoal(store, id, { isSelected: true })
      else
        for (const goal of getGoals().filter(({ isSelected }) => isSelected))
          editGoal(store, goal.id, { isSelected: false })
    },

    completeGoal: (id: string) =>
      editGoal(store, id, { isSelected: false, completedAt: new Date() }),

    deleteGoal(id: string): void {
      const stored = getGoals().find(goal => goal.id === id)
      if (stored) inBackground(core.goal.delete(stored).then(refreshAppWidgets))
    },
  }
}
