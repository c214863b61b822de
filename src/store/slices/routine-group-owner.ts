/*
 * Holds the routine groups with their load status, and declares the actions that create, change,
 * end or delete one. The payload types are derived from the `fields` of the domain classes, so a
 * field added there also appears here unless it is omitted by name.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { Bookkeeping } from '#/domain/last-edits'
import type { RecordValues } from '#/domain/record'
import type { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { request, type WeekQuery } from '#/store/request'
import { keepEqual, StateStatus } from '#/store/status'

/** The editable fields of a routine group. */
export type RoutineGroupSettings = Omit<
  RecordValues<typeof RoutineGroupOwnerTemplate.fields>,
  'userUid' | 'routineGroupOwnerId' | 'validAfter' | Bookkeeping
>

/** A new group with its first version. */
export interface CreateRoutineGroupOwnerPayload
  extends RoutineGroupSettings,
    Omit<
      RecordValues<typeof RoutineGroupOwner.fields>,
      'startDate' | 'lifetimeSetAt' | Bookkeeping
    > {
  /**
   * Supplied by the caller, so the id is already known when the creation is requested.
   */
  id: string
  /**
   * Omitted from the derived fields above and declared again here, which makes it a plain,
   * required date.
   */
  startDate: Date
}

interface RoutineGroupOwnerState {
  routineGroupOwners: RoutineGroupOwner[]
  routineGroupOwnersStatus: StateStatus
}

const initialState: RoutineGroupOwnerState = {
  routineGroupOwners: [],
  routineGroupOwnersStatus: StateStatus.Empty,
}

/**
 * The name is plural, so the action types begin with `routineGroupOwners/`. Code that matches
 * types as strings has to use that form.
 */
const routineGroupOwner = createSlice({
  name: 'routineGroupOwners',
  initialState,
  reducers: {
    emittingRoutineGroupOwners: request<WeekQuery>(),
    // Replaces the whole list, so a group missing from the payload disappears from the state. An
    // empty list counts as loaded.
    routineGroupOwnersFetched(state, { payload }: PayloadAction<RoutineGroupOwner[]>) {
      state.routineGroupOwners = keepEqual(state.routineGroupOwners, payload)
      state.routineGroupOwnersStatus = StateStatus.Fulfilled
    },
    serializedRoutineGroupOwnersFetched: request<string>(),
    routineGroupOwnerCreated: request<CreateRoutineGroupOwnerPayload>(),
    routineGroupOwnerUpdated: request<RoutineGroupOwner>(),
    routineGroupFinished: request<{ owner: RoutineGroupOwner; finishDate: Date }>(),
    routineGroupTermination: request<{ owner: RoutineGroupOwner; finishDate: Date }>(),
    routineGroupDeleted: request<RoutineGroupOwner>(),
  },
})

/**
 * `routineGroupFinished` and `routineGroupTermination` have the same payload type, so the compiler
 * does not notice when one is dispatched in place of the other.
 */
export const {
  emittingRoutineGroupOwners,
  routineGroupOwnersFetched,
  serializedRoutineGroupOwnersFetched,
  routineGroupOwnerCreated,
  routineGroupOwnerUpdated,
  routineGroupFinished,
  routineGroupTermination,
  routineGroupDeleted,
} = routineGroupOwner.actions
export const routineGroupOwnerReducer = routineGroupOwner.reducer
