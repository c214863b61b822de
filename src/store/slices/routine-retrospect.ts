/*
 * Keeps the retrospects of the routines as one map with a load status beside it. A fetched map
 * replaces the held one as a whole, so an entry missing from the payload is gone afterwards.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { RoutineRetrospect } from '#/domain/routines/routine-retrospect'
import { request } from '#/store/request'
import { keepEqual, StateStatus } from '#/store/status'

/** The week's memo on each routine, by the routine's id. */
export type RoutineRetrospectMap = Record<string, RoutineRetrospect>

const initialState: {
  routineRetrospects: RoutineRetrospectMap
  routineRetrospectsStatus: StateStatus
} = { routineRetrospects: {}, routineRetrospectsStatus: StateStatus.Empty }

const routineRetrospect = createSlice({
  name: 'home',
  initialState,
  reducers: {
    routineRetrospectsFetched(state, { payload }: PayloadAction<RoutineRetrospectMap>) {
      // A map with equal content keeps the old reference, so a repeated load with the same memos
      // changes nothing for readers that compare by reference.
      state.routineRetrospects = keepEqual(state.routineRetrospects, payload)
      state.routineRetrospectsStatus = StateStatus.Fulfilled
    },
    serializedRoutineRetrospectsFetched: request<string>(),
  },
})

export const { routineRetrospectsFetched, serializedRoutineRetrospectsFetched } =
  routineRetrospect.actions
export const routineRetrospectReducer = routineRetrospect.reducer
