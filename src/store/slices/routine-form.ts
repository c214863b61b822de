/*
 * Holds what the routine form has selected: recurrence, occasion, goal count and time filter.
 * Opening the form rebuilds the whole state from the defaults and the given fields. After that,
 * each field has its own setter.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { firstDay } from '#/domain/dates'
import { ALL_ROUTINE_TIMES, RecurrenceFrequency } from '#/domain/enums'
import type { HomeTableItemTime } from '#/domain/home-table/home-table-item'
import { RECURRENCE_WEEKDAYS, type RecurrenceDay } from '#/domain/routines/recurrence-day'
import type { RoutineFormState } from '#/domain/routines/routine-settings'
import { fieldSetter } from '#/store/request'

/** Sunday first, like the labels. */
export const defaultRecurrenceDays: RecurrenceDay[] = [...RECURRENCE_WEEKDAYS]
/**
 * This is the shared constant itself, not a copy like the days above, so replace the filter and
 * never change it in place.
 */
const initialTimeFilter: HomeTableItemTime[] = ALL_ROUTINE_TIMES

/**
 * A function, so that `firstDay()` is called anew for each reset. A constant would keep the start
 * date from import.
 */
const getInitialState = (): RoutineFormState => ({
  recurrenceDays: defaultRecurrenceDays,
  recurrenceFrequency: RecurrenceFrequency.Weekly,
  recurrenceInterval: 1,
  recurrenceTimes: null,
  recurrenceMonthDay: [],
  recurrenceMonth: [],
  recurrenceStartedAt: firstDay(),
  occasion: '',
  goalCount: null,
  timeFilter: initialTimeFilter,
})

const set = fieldSetter<RoutineFormState>()

/**
 * `routineFormOpened` returns a new state instead of changing the old one, so nothing of the
 * previous form is left. After a form with interval 3, opening with only an occasion gives
 * interval 1 and that occasion. A field passed explicitly as undefined still overrides its
 * default, because the spread copies it.
 */
const routineForm = createSlice({
  name: 'routineForm',
  initialState: getInitialState,
  reducers: {
    /** Resets all fields that are not given. */
    routineFormOpened: (_, { payload }: PayloadAction<Partial<RoutineFormState>>) => ({
      ...getInitialState(),
      ...payload,
    }),
    recurrenceDaysUpdated: set('recurrenceDays'),
    recurrenceFrequencyUpdated: set('recurrenceFrequency'),
    recurrenceIntervalUpdated: set('recurrenceInterval'),
    recurrenceTimesUpdated: set('recurrenceTimes'),
    recurrenceMonthDayUpdated: set('recurrenceMonthDay'),
    recurrenceMonthUpdated: set('recurrenceMonth'),
    recurrenceStartedAtUpdated: set('recurrenceStartedAt'),
    occasionUpdated: set('occasion'),
    goalCountUpdated: set('goalCount'),
    timeFilterUpdated: set('timeFilter'),
  },
})

export const {
  routineFormOpened,
  recurrenceDaysUpdated,
  recurrenceFrequencyUpdated,
  recurrenceIntervalUpdated,
  recurrenceTimesUpdated,
  recurrenceMonthDayUpdated,
  recurrenceMonthUpdated,
  recurrenceStartedAtUpdated,
  occasionUpdated,
  goalCountUpdated,
  timeFilterUpdated,
} = routineForm.actions
export const routineFormReducer = routineForm.reducer
