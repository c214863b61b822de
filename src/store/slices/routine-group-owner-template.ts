/*
 * Keeps the versions of routine groups in two forms: the raw list as it was emitted, and a map by
 * group id. Each form has its own reducer and neither is derived from the other here, so whoever
 * dispatches the raw list must also see to the map. The status belongs to the map.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { request, type WeekQuery } from '#/store/request'
import { keepEqual, StateStatus } from '#/store/status'
import type { RoutineGroupSettings } from './routine-group-owner'

/** Versions by the id of their group. */
export type RoutineGroupOwnerTemplateMap = Record<string, RoutineGroupOwnerTemplate[]>

interface RoutineGroupOwnerTemplateState {
  rawRoutineGroupOwnerTemplates: RoutineGroupOwnerTemplate[]
  routineGroupOwnerTemplates: RoutineGroupOwnerTemplateMap
  /**
   * A filled raw list alone leaves this at `Empty`.
   */
  routineGroupOwnerTemplatesStatus: StateStatus
}

const initialState: RoutineGroupOwnerTemplateState = {
  rawRoutineGroupOwnerTemplates: [],
  routineGroupOwnerTemplates: {},
  routineGroupOwnerTemplatesStatus: StateStatus.Empty,
}

const routineGroupOwnerTemplate = createSlice({
  name: 'routineGroupOwnerTemplate',
  initialState,
  reducers: {
    emittingRawRoutineGroupOwnerTemplates: request<WeekQuery & { groupIds: string[] }>(),
    rawRoutineGroupOwnerTemplatesEmitted(
      state,
      { payload }: PayloadAction<RoutineGroupOwnerTemplate[]>,
    ) {
      state.rawRoutineGroupOwnerTemplates = payload
    },
    routineGroupOwnerTemplatesFetched(
      state,
      { payload }: PayloadAction<RoutineGroupOwnerTemplateMap>,
    ) {
      // Plain assignment would bring a new reference with every fetch, and subscribers that
      // compare by reference would run again even for equal contents. That is why the held map is
      // passed along.
      state.routineGroupOwnerTemplates = keepEqual(state.routineGroupOwnerTemplates, payload)
      // An empty map counts as loaded too.
      state.routineGroupOwnerTemplatesStatus = StateStatus.Fulfilled
    },
    serializedRoutineGroupOwnerTemplatesFetched: request<string>(),
    routineGroupOwnerTemplateUpdated: request<{
      currentTemplate: RoutineGroupOwnerTemplate
      currentTemplates: RoutineGroupOwnerTemplate[]
      /**
       * Only the settings that change need to be given. The type leaves out the user, the group's
       * id and `validAfter`, so an edit cannot name a new value for them.
       */
      updateParams: Partial<RoutineGroupSettings>
      from: Date
      to: Date
    }>(),
  },
})

export const {
  emittingRawRoutineGroupOwnerTemplates,
  rawRoutineGroupOwnerTemplatesEmitted,
  routineGroupOwnerTemplatesFetched,
  serializedRoutineGroupOwnerTemplatesFetched,
  routineGroupOwnerTemplateUpdated,
} = routineGroupOwnerTemplate.actions
export const routineGroupOwnerTemplateReducer = routineGroupOwnerTemplate.reducer
