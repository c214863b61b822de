/**
 * The unsaved edits of the group form, which its habit sheet and picker share. The members are in
 * `groupingInfosAtom`. Nothing reaches the store before the group is saved.
 */
import { atom } from 'jotai'
import type { TimerInfo } from '#/domain/routines/group-run'
import type { CreateRoutinePayload } from '#/store/slices/routine'
import type { RoutineEdit } from '#/store/slices/routine-record-template'

export const timerInfoAtom = atom<TimerInfo>({})

/** New routines from the habit sheet. */
export const deferredCreateRoutinePayloadsAtom = atom<CreateRoutinePayload[]>([])

/** The latest edit of each existing routine, by routine id. */
export const deferredModifyHabitPayloadsAtom = atom<Record<string, RoutineEdit>>({})
