/**
 * What the group form, its habit sheet and its picker share beside the members (`groupingInfosAtom`).
 * Nothing of it reaches the store before the group is saved.
 */
import { atom } from 'jotai'
import type { TimerInfo } from '#/domain/routines/group-run'
import type { CreateRoutinePayload } from '#/store/slices/routine'
import type { RoutineEdit } from '#/store/slices/routine-record-template'

export const timerInfoAtom = atom<TimerInfo>({})

/** Routines that the habit sheet has made. */
export const deferredCreateRoutinePayloadsAtom = atom<CreateRoutinePayload[]>([])

/** The last edit of each stored routine, by its id. */
export const deferredModifyHabitPayloadsAtom = atom<Record<string, RoutineEdit>>({})
