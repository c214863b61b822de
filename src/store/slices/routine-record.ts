import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { request, type WeekQuery } from '#/store/request'
import { keepEqual, StateStatus } from '#/store/status'

/** One record per day of the week, by the id of their routine. */
export type RoutineRecordMap = Record<string, RoutineRecord[]>

interface RoutineRecordState {
  routineRecords: RoutineRecordMap
  routineRecordsStatus: StateStatus
  /** The stored records of all routines in the visible week and the weeks around it. */
  rawRoutineRecords: RoutineRecord[]
  rawRoutineRecordsStatus: StateStatus
}

const initialState: RoutineRecordState = {
  routineRecords: {},
  routineRecordsStatus: StateStatus.Empty,
  rawRoutineRecords: [],
  rawRoutineRecordsStatus: StateStatus.Empty,
}

const routineRecord = createSlice({
  name: 'routineRecord',
  initialState,
  reducers: {
    emittingRawRoutineRecords: request<WeekQuery>(),
    rawRoutineRecordsEmitted(state, { payload }: PayloadAction<RoutineRecord[]>) {
      state.rawRoutineRecords = payload
      state.rawRoutineRecordsStatus = StateStatus.Fulfilled
    },
    routineRecordsFetched(state, { payload }: PayloadAction<RoutineRecordMap>) {
      state.routineRecords = keepEqual(state.routineRecords, payload)
      state.routineRecordsStatus = StateStatus.Fulfilled
    },
    routineRecordsCleaned(state) {
      state.routineRecords = keepEqual(state.routineRecords, {})
      state.routineRecordsStatus = StateStatus.Empty
    },
    serializedRoutineRecordsFetched: request<string>(),
    /** Saves only what differs from `before`, by default the record in the store. */
    routineRecordUpdated: request<{ record: RoutineRecord; before?: RoutineRecord }>(),
  },
})

export const {
  emittingRawRoutineRecords,
  rawRoutineRecordsEmitted,
  routineRecordsFetched,
  routineRecordsCleaned,
  serializedRoutineRecordsFetched,
  routineRecordUpdated,
} = routineRecord.actions
export const routineRecordReducer = routineRecord.reducer
