/*
 * Holds the loaded routines, the ids of those deleted on this device, and the challenge that the
 * completion dialog shows. A fetched list replaces the held one as a whole, while deletions are
 * only noted by id and leave the list itself alone. Creating, finishing and vacations are declared
 * as request actions that carry the data needed for the work. `routineCreated` stands outside the
 * slice because its type has a different prefix, which `createSlice` would not give it.
 */
import { createAction, createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { RecordValues } from '#/domain/record'
import type { ChallengeResult } from '#/domain/routines/challenge'
import type { Routine } from '#/domain/routines/routine'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import type { RoutineSettings } from '#/domain/routines/routine-settings'
import type { RoutineVariant } from '#/domain/routines/routine-variant'
import { request, updateRequest, type WeekQuery } from '#/store/request'
import { keepEqual, StateStatus } from '#/store/status'

/** Fields that a new routine does not have yet. */
type Pauses = 'lifetimeSetAt' | 'vacationStartDate' | 'userRestStartDate' | 'userRestFinishDate'

/**
 * The omitted fields are either supplied by `CreateRoutinePayload` in another form, such as
 * `routineVariant` for `variant` and an optional `partyId`, or are not for the caller to give,
 * such as `createdAt`.
 */
type NewRoutine = Omit<
  RecordValues<typeof Routine.fields>,
  Pauses | 'variant' | 'startDate' | 'partyId' | 'createdAt' | 'updatedAt'
>

/** A new routine with its first version. */
export interface CreateRoutinePayload extends RoutineSettings, NewRoutine {
  id: string
  routineVariant: RoutineVariant
  startDate: Date
  partyId?: string | null
  order: number
}

export interface CompletedChallenge {
  routine: Routine
  record: RoutineRecord
  result: ChallengeResult
  successCount: number
}

interface RoutineState {
  /** Routines deleted on this device. A load that began earlier may still return them. */
  deletedIds: string[]
  routines: Routine[]
  routinesStatus: StateStatus
  /** The challenge that the open dialog is about. */
  completedChallenge: CompletedChallenge | null
}

const initialState: RoutineState = {
  deletedIds: [],
  routines: [],
  routinesStatus: StateStatus.Empty,
  completedChallenge: null,
}

const routine = createSlice({
  name: 'routine',
  initialState,
  reducers: {
    emittingRoutines: request<WeekQuery>(),
    routinesFetched(state, { payload }: PayloadAction<Routine[]>) {
      // Keeps the held array if the payload is deeply equal to it, so a repeated load does not
      // make every list render again.
      state.routines = keepEqual(state.routines, payload)
      state.routinesStatus = StateStatus.Fulfilled
    },
    routinesCleaned(state) {
      state.routines = []
      // `Pending` and not `Fulfilled`, so that `isLoading` stays true and the empty list is not
      // taken for a user without routines.
      state.routinesStatus = StateStatus.Pending
    },
    serializedRoutinesFetched: request<string>(),
    routineChunkCreated: request<CreateRoutinePayload[]>(),
    routineDuplicated: request<{
      createRoutinePayload: CreateRoutinePayload
      copyTargetItemId: string
    }>(),
    routineUpdated: updateRequest<Routine>(),
    routineFinished: request<Routine>(),
    routineChunkFinished: request<Routine[]>(),
    routineDeleted(state, { payload }: PayloadAction<{ routineId: string }>) {
      // The routine stays in `routines` until a later `routinesFetched` brings a list without it.
      // Until then a reader has to compare the list with `deletedIds`.
      state.deletedIds.push(payload.routineId)
    },
    /** Ends routines together with their group. Without a `finishDate` they are deleted. */
    routineMembersEnded(
      state,
      { payload }: PayloadAction<{ routineIds: string[]; finishDate: Date | null }>,
    ) {
      // With `routineIds` of a and b and a null `finishDate`, both ids are noted as deleted. With
      // a date, none is, because the routines go on existing with an end.
      if (!payload.finishDate) state.deletedIds.push(...payload.routineIds)
    },
    routineVacationStarted: request<Routine>(),
    routineVacationFinished: request<{
      routine: Routine
      routineRecordTemplate: RoutineRecordTemplate
    }>(),
    challengeRoutineCompleteModalOpened(state, { payload }: PayloadAction<CompletedChallenge>) {
      // Replaces a challenge that is still held, so there is at most one at a time.
      state.completedChallenge = payload
    },
    challengeRoutineCompleteModalClosed(state) {
      state.completedChallenge = null
    },
  },
})

/** The action's type has the prefix of another slice. */
export const routineCreated = createAction<CreateRoutinePayload>(
  'routineRecordTemplate/routineCreated',
)
export const {
  emittingRoutines,
  routinesFetched,
  routinesCleaned,
  serializedRoutinesFetched,
  routineChunkCreated,
  routineDuplicated,
  routineUpdated,
  routineFinished,
  routineChunkFinished,
  routineDeleted,
  routineMembersEnded,
  routineVacationStarted,
  routineVacationFinished,
  challengeRoutineCompleteModalOpened,
  challengeRoutineCompleteModalClosed,
} = routine.actions
export const routineReducer = routine.reducer
