/*
 * Holds the form's editable values and derives from them what the rows and the screen need. The
 * opened state is kept as a baseline, and comparing it with the current state tells whether
 * anything is unsaved. Part of the form, such as the recurrence and the goal count, lives in the
 * store as choices and is merged in here. Setters that touch several fields at once keep the
 * dates, icon and title consistent.
 */
import equal from 'fast-deep-equal'
import { useState } from 'react'
import { addDays, startOfDay } from '#/domain/dates'
import { countChallengeDays, isNameless, replaceIconInTitle } from '#/domain/routines/routine-form'
import { defaultRoutineTemplate } from '#/domain/routines/routine-record-template'
import type { RoutineFormState } from '#/domain/routines/routine-settings'
import { isChallengeRoutine, RoutineVariant } from '#/domain/routines/routine-variant'
import { useFormChoices } from '#/features/routine-editing/form-choices'
import { RoutineFormMode } from '#/services/route-params'
import { useAppDispatch, useAppSelector, useAppStore } from '#/store/hooks'
import { goalCountUpdated } from '#/store/slices/routine-form'
import { movePeriod, useMovingDay } from '#/ui/form/use-moving-day'
import { CHALLENGE_DAYS, openForm, type RoutineFormParams, type RoutineFormValues } from './values'

export type RoutineForm = ReturnType<typeof useRoutineForm>

/**
 * Ignores values that can change without an edit. For example, just opening the recurrence screen
 * changes the recurrence's start day.
 */
const withoutNoise = (values: RoutineFormValues, choices: Partial<RoutineFormState>) => [
  { ...values, isSoundAlarm: false, category: [] },
  { ...choices, recurrenceStartedAt: null },
]

interface RoutineFormOptions {
  /** Overrides the initial values of the mode. */
  initial?: Partial<RoutineFormValues>
  /** Also adds a chosen emoji to the name, except for challenges. */
  isIconInTitle?: boolean
}

/** The form's state, and the rules between its fields. */
export function useRoutineForm(
  params: RoutineFormParams,
  { initial, isIconInTitle = true }: RoutineFormOptions = {},
) {
  const { routedRoutineFormMode: mode } = params
  const store = useAppStore()
  const dispatch = useAppDispatch()
  // The initializer runs once and reads the store without subscribing, so later changes to the
  // profile or the selected date do not reset the form.
  const [opened, setOpened] = useState(() => {
    const { user, home } = store.getState()
    return openForm(params, user.profile, home.selectedDate)
  })
  // A copied alarm starts switched off, but isAlarmWanted passes on that the original had one.
  const isAlarmCopied = mode === RoutineFormMode.Copy && opened.values.isAlarmEnabled
  // The order matters: initial comes last and wins over both the opened values and the alarm rule.
  const [values, setValues] = useState({
    ...opened.values,
    ...(isAlarmCopied && { isAlarmEnabled: false }),
    ...initial,
  })
  // Merges into the previous state, so two calls in the same event do not overwrite each other's
  // fields.
  const set = (changes: Partial<RoutineFormValues>) =>
    setValues(previous => ({ ...previous, ...changes }))
  // Null keeps the dates of an existing routine fixed. For a new one, the moved period goes into
  // the baseline as well, so that the change of day does not look like an edit.
  useMovingDay(mode === RoutineFormMode.Update ? null : values.startDate, today => {
    const period = movePeriod(values, today)
    set(period)
    setOpened(last => ({ ...last, values: { ...last.values, ...period } }))
  })

  const choices = useFormChoices(opened.choices)
  const selectedDate = useAppSelector(({ home }) => home.selectedDate)

  const { variant, startDate, finishDate, title, icon } = values
  const isNew = mode !== RoutineFormMode.Update
  const isChallenge = isChallengeRoutine(variant)
  const isPeriod = variant === RoutineVariant.PeriodChallenge
  // A new period challenge gets its count from its dates and recurrence, counted from the start
  // date. In other cases the count is the stored choice. The recurrence days are renamed because
  // the template calls them recurrenceDay.
  const goalCount =
    isPeriod && isNew && finishDate
      ? countChallengeDays(
          startDate,
          finishDate,
          defaultRoutineTemplate.copyWith({
            ...choices,
            recurrenceDay: choices.recurrenceDays,
            recurrenceStartedAt: startDate,
          }),
        )
      : choices.goalCount

  // Choices missing from the baseline are filled with their current value, so they never count as
  // a change.
  const isUnsaved = !equal(
    withoutNoise(values, choices),
    withoutNoise(opened.values, { ...choices, ...opened.choices }),
  )

  // A count of 0 is treated like a missing one. An emptied title makes hasChanges false, so
  // leaving then asks nothing.
  return {
    values,
    set,
    choices,
    isAlarmSuggested: params.routedAlarmEnabled,
    isAlarmWanted: params.routedAlarmEnabled || isAlarmCopied,
    routineId: params.routine?.id,
    isNew,
    isChallenge,
    isPeriod,
    goalCount,
    isNameless: isNameless(title),
    isWithoutCount: isChallenge && !isPeriod && !goalCount,
    isUnsaved,
    hasChanges: !isNew && title !== '' && isUnsaved,
    /** The day from which the intervals of a changed recurrence are counted. */
    recurrenceAnchor: isNew || startDate > selectedDate ? startDate : startOfDay(selectedDate),

    setIcon: (chosen: string) =>
      set({
        icon: chosen,
        title: isIconInTitle && !isChallenge ? replaceIconInTitle(title, icon, chosen) : title,
      }),

    // Keeps the finish from falling before the start. With a finish of 10 May, a start of 12 May
    // moves it to CHALLENGE_DAYS after 12 May; a start of 10 May leaves it alone, as does having
    // no finish.
    setStartDate(start: Date) {
      const isOverrun = finishDate !== null && finishDate < start
      set({
        startDate: start,
        finishDate: isOverrun ? addDays(start, CHALLENGE_DAYS) : finishDate,
      })
    },

    /** Switches a new challenge to the other kind. */
    setChallengeVariant(chosen: RoutineVariant) {
      // Only a period challenge has a finish date. The stored goal count is cleared in both
      // directions, so a number entered for one kind is not carried over to the other.
      const isToPeriod = chosen === RoutineVariant.PeriodChallenge
      set({ variant: chosen, finishDate: isToPeriod ? addDays(startDate, CHALLENGE_DAYS) : null })
      dispatch(goalCountUpdated(null))
    },
  }
}
