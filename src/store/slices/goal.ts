import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { Goal, GoalWithRoutines } from '#/domain/routines/goal'
import { StateStatus } from '#/store/status'

interface GoalState {
  goals: Goal[]
  goalsStatus: StateStatus
  goalsWithRoutine: GoalWithRoutines[]
}

const initialState: GoalState = {
  goals: [],
  goalsStatus: StateStatus.Empty,
  goalsWithRoutine: [],
}

const goal = createSlice({
  name: 'goal',
  initialState,
  reducers: {
    rawGoalEmitted(state, { payload }: PayloadAction<Goal[]>) {
      state.goals = payload
      state.goalsStatus = StateStatus.Fulfilled
    },
    goalsWithRoutineEmitted(state, { payload }: PayloadAction<GoalWithRoutines[]>) {
      state.goalsWithRoutine = payload
    },
  },
})

export const { rawGoalEmitted, goalsWithRoutineEmitted: goalsWithRoutineUpdated } = goal.actions
export const goalReducer = goal.reducer
