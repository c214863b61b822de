/*
 * Keeps the versions of routines as a raw list and as a map by routine id, each replaced by its
 * own action. The status follows the map: `Empty` at the start, `Fulfilled` after a fetch,
 * `Pending` after a cleaning until the next fetch.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import type { RoutineSettings } from '#/domain/routines/routine-settings'
import { request, type WeekQuery } from '#/store/request'
import { keepEqual, StateStatus } from '#/store/status'

/** Versions by the id of their routine. */
export type RoutineRecordTemplateMap = Record<string, RoutineRecordTemplate[]>

/** An edit for the days `from` to `to`, both included. */
export interface RoutineEdit {
  currentTemplate: RoutineRecordTemplate
  currentTemplates: RoutineRecordTemplate[]
  /**
   * The intersection keeps `userUid` required while the settings themselves are optional.
   */
  updateParams: Partial<RoutineSettings> & { userUid: string }
  /**
   * Since both ends count, equal dates mean an edit of one day, and Monday to Wednesday covers
   * three.
   */
  from: Date
  to: Date
}

interface RoutineRecordTemplateState {
  rawRoutineRecordTemplates: RoutineRecordTemplate[]
  routineRecordTemplates: RoutineRecordTemplateMap
  routineRecordTemplatesStatus: StateStatus
}

const initialState: RoutineRecordTemplateState = {
  rawRoutineRecordTemplates: [],
  routineRecordTemplates: {},
  routineRecordTemplatesStatus: StateStatus.Empty,
}

/**
 * Home's slice creates two actions whose types also begin with `routineRecordTemplate/`. A reducer
 * added here as `uncompletedRoutinesVisibilityUpdated` or `uncompletedTodosVisibilityUpdated`
 * would share their types, and one dispatch would then run in both slices.
 */
const routineRecordTemplate = createSlice({
  name: 'routineRecordTemplate',
  initialState,
  reducers: {
    emittingRawRoutineRecordTemplates: request<WeekQuery & { routineIds: string[] }>(),
    rawRoutineRecordTemplatesEmitted(state, { payload }: PayloadAction<RoutineRecordTemplate[]>) {
      state.rawRoutineRecordTemplates = payload
    },
    routineRecordTemplatesFetched(state, { payload }: PayloadAction<RoutineRecordTemplateMap>) {
      state.routineRecordTemplates = keepEqual(state.routineRecordTemplates, payload)
      state.routineRecordTemplatesStatus = StateStatus.Fulfilled
    },
    // Empties the map but leaves the raw list alone.
    routineRecordTemplatesCleaned(state) {
      state.routineRecordTemplates = {}
      // `Pending` and not `Empty`, so that a cleaned map can be told from one that was never
      // loaded.
      state.routineRecordTemplatesStatus = StateStatus.Pending
    },
    serializedRoutineRecordTemplatesFetched: request<string>(),
    routineRecordTemplateUpdated: request<RoutineEdit>(),
  },
})

export const {
  emittingRawRoutineRecordTemplates,
  rawRoutineRecordTemplatesEmitted,
  routineRecordTemplatesFetched,
  routineRecordTemplatesCleaned,
  serializedRoutineRecordTemplatesFetched,
  routineRecordTemplateUpdated,
} = routineRecordTemplate.actions
export const routineRecordTemplateReducer = routineRecordTemplate.reducer
