import { delay, put, select } from 'typed-redux-saga'
import { addDays, daysBetween, getHomeWeekStartDate } from '#/domain/dates'
import { isWithinRecurrenceDay } from '#/domain/routines/recurrence'
import type { RootState } from '#/store/reducers'
import { homeWeekStartDateChanged, selectedDateUpdated } from '#/store/slices/home'
import {
  type CreateRoutinePayload,
  routineChunkCreated,
  routineCreated,
  routineDuplicated,
} from '#/store/slices/routine'
import { routineGroupOwnerCreated } from '#/store/slices/routine-group-owner'
import { todoCreated, todoDuplicated } from '#/store/slices/todo'
import { takingEvery } from '#/store/watch'

/** Moves Home from a past day to the new item's next day within a week, or else to today. */
function* leavePast(hasItem: (day: Date, state: RootState) => boolean) {
  // The new item's place in the shown day's order is saved in the same turn, so wait for it.
  yield* delay(0)
  const state = yield* select((root: RootState) => root)
  const { selectedDate, currentDate } = state.home
  const { profile } = state.user
  if (selectedDate >= currentDate || !profile || hasItem(selectedDate, state)) return
  const coming = daysBetween(currentDate, addDays(currentDate, 6))
  const day = coming.find(date => hasItem(date, state)) ?? currentDate
  yield* put(homeWeekStartDateChanged(getHomeWeekStartDate(profile.weekStartsOn, day)))
  yield* put(selectedDateUpdated(day))
}

const showRoutine = ({ id, startDate }: CreateRoutinePayload) =>
  leavePast((date, { routineRecordTemplate }) => {
    const version = routineRecordTemplate.routineRecordTemplates[id]?.[0]
    const isDue = version && isWithinRecurrenceDay({ date, targetTemplate: version })
    return date >= startDate && isDue === true
  })

const showTodo = ({ date }: { date: Date }) => leavePast(day => +day === +date)

/** New items begin today or later, so they would not be visible if Home stayed on a past day. */
export function* watchNewItems() {
  yield takingEvery([routineCreated], ({ payload }) => showRoutine(payload))
  yield takingEvery([routineDuplicated], ({ payload }) => showRoutine(payload.createRoutinePayload))
  yield takingEvery([todoCreated], ({ payload }) => showTodo(payload))
  yield takingEvery([todoDuplicated], ({ payload }) => showTodo(payload.createTodoPayload))
  yield takingEvery([routineChunkCreated, routineGroupOwnerCreated], () => leavePast(() => false))
}
