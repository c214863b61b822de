import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { RecordValues } from '#/domain/record'
import type { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { request, type WeekQuery } from '#/store/request'
import { keepEqual, StateStatus } from '#/store/status'

type Times = 'createdAt' | 'updatedAt'

/** What a person edits of a routine group. */
export type RoutineGroupSettings = Omit<
  RecordValues<typeof RoutineGroupOwnerTemplate.fields>,
  'userUid' | 'routineGroupOwnerId' | 'validAfter' | Times
>

/** A new group with its first version. */
export interface CreateRoutineGroupOwnerPayload
  extends RoutineGroupSettings,
    Omit<RecordValues<typeof RoutineGroupOwner.fields>, 'startDate' | Times> {
  id: string
  startDate: Date
}

interface RoutineGroupOwnerState {
  routineGroupOwners: RoutineGroupOwner[]
  routineGroupOwnersStatus: StateStatus
  routineGroupOwnersNotFinished: RoutineGroupOwner[]
  routineGroupOwnersNotFinishedStatus: StateStatus
  routineGroupOwnersFinished: RoutineGroupOwner[]
  routineGroupOwnersFinishedStatus: StateStatus
}

const initialState: RoutineGroupOwnerState = {
  routineGroupOwners: [],
  routineGroupOwnersStatus: StateStatus.Empty,
  routineGroupOwnersNotFinished: [],
  routineGroupOwnersNotFinishedStatus: StateStatus.Empty,
  routineGroupOwnersFinished: [],
  routineGroupOwnersFinishedStatus: StateStatus.Empty,
}

const routineGroupOwner = createSlice({
  name: 'routineGroupOwners',
  initialState,
  reducers: {
    emittingRoutineGroupOwners: request<WeekQuery>(),
    routineGroupOwnersNotFinishedEmitted(state, { payload }: PayloadAction<RoutineGroupOwner[]>) {
      state.routineGroupOwnersNotFinished = payload
      state.routineGroupOwnersNotFinishedStatus = StateStatus.Fulfilled
    },
    routineGroupOwnersFinishedEmitted(state, { payload }: PayloadAction<RoutineGroupOwner[]>) {
      state.routineGroupOwnersFinished = payload
      state.routineGroupOwnersFinishedStatus = StateStatus.Fulfilled
    },
    routineGroupOwnersFetched(state, { payload }: PayloadAction<RoutineGroupOwner[]>) {
      state.routineGroupOwners = keepEqual(state.routineGroupOwners, payload)
      state.routineGroupOwnersStatus = StateStatus.Fulfilled
    },
    serializedRoutineGroupOwnersFetched: request<string>(),
    routineGroupOwnersCleaned(state) {
      state.routineGroupOwners = []
      state.routineGroupOwnersStatus = StateStatus.Pending
    },
    routineGroupOwnersNotFinishedCleaned(state) {
      state.routineGroupOwnersNotFinished = []
      state.routineGroupOwnersNotFinishedStatus = StateStatus.Pending
    },
    routineGroupOwnersFinishedCleaned(state) {
      state.routineGroupOwnersFinished = []
      state.routineGroupOwnersFinishedStatus = StateStatus.Pending
    },
    routineGroupOwnerCreated: request<CreateRoutineGroupOwnerPayload>(),
    routineGroupOwnerUpdated: request<RoutineGroupOwner>(),
    routineGroupFinished: request<{ owner: RoutineGroupOwner; finishDate: Date }>(),
    routineGroupTermination: request<{ owner: RoutineGroupOwner; finishDate: Date }>(),
    routineGroupDeleted: request<RoutineGroupOwner>(),
    routineGroupOwnerChunkCreated: request<CreateRoutineGroupOwnerPayload[]>(),
    routineGroupOwnerChunkFinished: request<RoutineGroupOwner[]>(),
    routineGroupOwnerDuplicated: request<{
      createRoutinePayload: CreateRoutineGroupOwnerPayload
      copyTargetItemId: string
    }>(),
  },
})

export const {
  emittingRoutineGroupOwners,
  routineGroupOwnersNotFinishedEmitted,
  routineGroupOwnersFinishedEmitted,
  routineGroupOwnersFetched,
  serializedRoutineGroupOwnersFetched,
  routineGroupOwnersCleaned,
  routineGroupOwnersNotFinishedCleaned,
  routineGroupOwnersFinishedCleaned,
  routineGroupOwnerCreated,
  routineGroupOwnerUpdated,
  routineGroupFinished,
  routineGroupTermination,
  routineGroupDeleted,
  routineGroupOwnerChunkCreated,
  routineGroupOwnerChunkFinished,
  routineGroupOwnerDuplicated,
} = routineGroupOwner.actions
export const routineGroupOwnerReducer = routineGroupOwner.reducer
