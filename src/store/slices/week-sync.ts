import { createSlice, type PayloadAction } from '@reduxjs/toolkit'

/** Which lists of the visible week the cloud has confirmed since they were last asked for. */
const initialState = {
  routines: false,
  versions: false,
  records: false,
  todos: false,
  lights: false,
}

export type WeekPart = keyof typeof initialState

const weekSync = createSlice({
  name: 'weekSync',
  initialState,
  reducers: {
    weekRequested: () => initialState,
    weekPartAnswered(state, { payload }: PayloadAction<{ part: WeekPart; isConfirmed: boolean }>) {
      state[payload.part] = payload.isConfirmed
    },
  },
})

/** Otherwise the week is what the phone happens to have of it, and is loaded again when it can be. */
export const isWeekConfirmed = (state: { weekSync: typeof initialState }): boolean =>
  Object.values(state.weekSync).every(Boolean)

export const { weekRequested, weekPartAnswered } = weekSync.actions
export const weekSyncReducer = weekSync.reducer
