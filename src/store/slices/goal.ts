/*
 * Holds the goals and their load status. Every emission replaces the whole list.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { Goal } from '#/domain/routines/goal'
import { StateStatus } from '#/store/status'

interface GoalState {
  goals: Goal[]
  goalsStatus: StateStatus
}

const initialState: GoalState = {
  goals: [],
  goalsStatus: StateStatus.Empty,
}

const goal = createSlice({
  name: 'goal',
  initialState,
  reducers: {
    // An empty list also ends as `Fulfilled`, which tells "no goals" from "not loaded yet".
    rawGoalEmitted(state, { payload }: PayloadAction<Goal[]>) {
      state.goals = payload
      state.goalsStatus = StateStatus.Fulfilled
    },
  },
})

export const { rawGoalEmitted } = goal.actions
export const goalReducer = goal.reducer
