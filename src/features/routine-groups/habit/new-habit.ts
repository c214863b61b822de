/*
 * Makes the payload for creating a routine out of a few entered fields and a schedule, and turns
 * such a payload into an item that counts as a member of a group.
 */
import { startOfDay } from '#/domain/dates'
import { HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { OrganizeItemInfo } from '#/domain/home-table/organize-item'
import type { getSchedule } from '#/domain/routines/routine-settings'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import type { CreateRoutinePayload } from '#/store/slices/routine'

type Entered = Pick<CreateRoutinePayload, 'id' | 'userUid' | 'title' | 'icon'> &
  ReturnType<typeof getSchedule>

/** A plain routine that begins today. */
export const getNewHabit = (entered: Entered): CreateRoutinePayload => ({
  ...entered,
  routineVariant: RoutineVariant.Basic,
  occasion: '',
  reason: '',
  highlightColor: '',
  category: [],
  alarmTime: null,
  isAlarmEnabled: false,
  isSoundAlarm: false,
  isSecret: false,
  startDate: startOfDay(new Date()),
  finishDate: null,
  goalCount: null,
  successCount: 0,
  order: Date.now(),
})

/**
 * Copies the whole payload, so the item has the same id as the routine to be created. The fields
 * after the spread win over payload fields with the same name.
 */
export const toMember = (habit: CreateRoutinePayload): OrganizeItemInfo =>
  new OrganizeItemInfo({
    ...habit,
    variant: HomeTableItemVariant.Routine,
    isFutureItem: false,
    isInGroup: true,
    createdAt: new Date(),
  })
