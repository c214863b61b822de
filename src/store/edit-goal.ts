import { core } from '#/data/core'
import { editGoals, type Goal, orderGoals } from '#/domain/routines/goal'
import { inBackground } from '#/platform/background'
import { kvStorage } from '#/platform/storage'
import { refreshAppWidgets } from '#/services/widget-refresh'
import { GOALS_STORAGE_KEY } from './cache-keys'
import { serializeList } from './cache-text'
import type { AppStore } from './create-store'
import { rawGoalEmitted } from './slices/goal'

type GoalChanges = Parameters<Goal['copyWith']>[0]

export function publishGoals(
  { dispatch }: Pick<AppStore, 'dispatch'>,
  goals: readonly Goal[],
): void {
  const ordered = orderGoals(goals)
  dispatch(rawGoalEmitted(ordered))
  kvStorage.set(GOALS_STORAGE_KEY, serializeList(ordered))
}

/** Forms pass the values that they opened with as `before`. */
export function editGoal(
  store: Pick<AppStore, 'dispatch' | 'getState'>,
  id: string,
  after: GoalChanges,
  before: GoalChanges = {},
): void {
  const { goals } = store.getState().goal
  const held = goals.find(goal => goal.id === id)
  if (!held) return
  const edit = {
    before: held.copyWith(before),
    after: held.copyWith({ ...after, updatedAt: new Date() }),
  }
  inBackground(core.goal.edit(edit))
  publishGoals(store, editGoals(goals, edit))
  refreshAppWidgets()
}
