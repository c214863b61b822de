/*
 * Turns the filled-in form into a new routine or an edit of an existing one, then leads the user
 * out of the form. The form's own values are joined with the sub-screens' choices, which are read
 * from the store at the moment of saving. A creation is dispatched at once, and its exit depends
 * on the mode, the start date and the recurrence. An edit first loads the routine's template
 * versions and only then dispatches the routine and its template.
 */
import { addYears } from 'date-fns/addYears'
import { useState } from 'react'
import { getConstantAssets } from '#/assets/constants'
import { core } from '#/data/core'
import { addDays, dayNumber, firstDay, getHomeWeekStartDate, startOfDay } from '#/domain/dates'
import { RecurrenceFrequency } from '#/domain/enums'
import { DayOfTheWeek } from '#/domain/language'
import { parseRecurrenceDay } from '#/domain/recurrence-day'
import { Routine } from '#/domain/routine'
import { getFinishDate } from '#/domain/routine-form'
import { getEffectiveTemplate } from '#/domain/routine-template-versioning'
import { isTimeStampRoutine, isTrackRoutine } from '#/domain/routine-variant'
import type { UserProfile } from '#/domain/user-profile'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import {
  greet,
  ROUTINE_CREATION_SUCCESS_MESSAGES as MESSAGES,
} from '#/features/routine-editing/creation-toasts'
import { notify } from '#/features/routine-editing/notify'
import { guideThroughSkips } from '#/features/routine-editing/recurrence/recurrence-help'
import { raiseFlag } from '#/features/routine-editing/use-interaction-flag'
import { t } from '#/localization/translation'
import { goBack } from '#/services/navigation'
import { RoutineFormMode } from '#/services/route-params'
import { useAppStore } from '#/store/hooks'
import {
  type CreateRoutinePayload,
  type RoutineSettings,
  routineCreated,
  routineUpdated,
} from '#/store/slices/routine'
import type { RoutineFormState } from '#/store/slices/routine-form'
import { routineRecordTemplateUpdated } from '#/store/slices/routine-record-template'
import { countSettings } from './counters'
import { trackEdit, trackNewRoutine, trackSuggestion } from './tracking'
import type { RoutineFormParams, RoutineFormValues } from './values'

/** The days for which an edit holds. */
export enum EditRange {
  /**
   * The range runs from firstDay() to ten years after the selected day, so it includes earlier
   * days.
   */
  EveryDay = 'EveryDay',
  SelectedDay = 'SelectedDay',
  /**
   * Leaves out the days before the selected one: with 10 May 2025 selected, the range ends on 10
   * May 2035.
   */
  FromSelectedDay = 'FromSelectedDay',
}

/**
 * Creating and updating both take their settings from here, so a new template setting needs a line
 * here. Two names change on the way: timeFilter becomes time, and recurrenceDays becomes
 * recurrenceDay.
 */
const getSettings = (values: RoutineFormValues, choices: RoutineFormState): RoutineSettings => ({
  title: values.title,
  icon: values.icon,
  reason: values.reason,
  highlightColor: values.highlightColor,
  isSecret: values.isSecret,
  category: values.category,
  isAlarmEnabled: values.isAlarmEnabled,
  isSoundAlarm: values.isSoundAlarm,
  alarmTime: values.alarmTime,
  occasion: choices.occasion,
  time: choices.timeFilter,
  recurrenceFrequency: choices.recurrenceFrequency,
  recurrenceInterval: choices.recurrenceInterval,
  recurrenceDay: choices.recurrenceDays,
  recurrenceTimes: choices.recurrenceTimes,
  recurrenceMonthDay: choices.recurrenceMonthDay,
  recurrenceMonth: choices.recurrenceMonth,
  recurrenceStartedAt: choices.recurrenceStartedAt,
})

/**
 * Months count from 0 in a Date, so March, which is 2, is shown as 3. getDay() gives 0 for Sunday,
 * so WEEK_DAY_LIST has to begin with Sunday for the label to fit.
 */
const announceStart = (startDate: Date): void =>
  notify({
    icon: 'PelkoPromiseIcon',
    text: t('ROUTINE_FORM_SCREEN_START_DATE_TOAST_MESSAGE', {
      month: startDate.getMonth() + 1,
      day: startDate.getDate(),
      weekday: getConstantAssets().WEEK_DAY_LIST[startDate.getDay()]!.label,
    }),
  })

/** It begins today, but today's weekday is none of its days: there is no row to show yet. */
const isNotForToday = (routine: CreateRoutinePayload): boolean =>
  dayNumber(routine.startDate) === dayNumber(new Date()) &&
  routine.recurrenceFrequency === RecurrenceFrequency.Weekly &&
  routine.recurrenceTimes === null &&
  !routine.recurrenceDay.includes(parseRecurrenceDay(new Date().getDay()))

/** Stores what the form holds and leads on from it. */
export function useSaveRoutine(params: RoutineFormParams, values: RoutineFormValues) {
  const {
    routedRoutineFormMode: mode,
    routedRoutineVariant,
    routine,
    routineRecordTemplate,
  } = params
  const store = useAppStore()
  const navigateToHome = useNavigateToHome()
  const [isSaving, setIsSaving] = useState(false)

  // A start before the end of the home week leads home to that day, and a later one is announced
  // in a toast. With a week that starts on the 1st, a start on the 7th goes home, but one on the
  // 8th goes back.
  const leaveNewRoutine = (created: CreateRoutinePayload, profile: UserProfile) => {
    const { startDate, isSecret } = created
    const weekStart = getHomeWeekStartDate(profile.weekStartsOn ?? DayOfTheWeek.Sunday)
    // The guide is tried only for routines with recurrenceTimes, and before the exits below,
    // because its result decides whether to go back without a greeting.
    const isGuided = created.recurrenceTimes !== null && guideThroughSkips()
    if (isGuided || isNotForToday(created)) goBack()
    else if (startDate < addDays(weekStart, 7)) {
      greet(isSecret ? MESSAGES.Secret : MESSAGES.Default, profile.nickname)
      navigateToHome({ shouldRefresh: false, selectedDate: startDate })
    } else {
      announceStart(startDate)
      goBack()
    }
  }

  // Copied and recommended routines end here: the track and time stamp variants go home, the
  // others return to the screen before the form.
  const leaveTakenRoutine = (profile: UserProfile) => {
    notify({
      icon: 'PelkoDefaultIcon',
      text: t('ROUTINE_FORM_SCREEN_SUBMIT_SUCCESS_TOAST_MESSAGE'),
      delay: 2_000,
    })
    if (!isTrackRoutine(routedRoutineVariant) && !isTimeStampRoutine(routedRoutineVariant))
      return goBack()
    raiseFlag(profile, 'habitFormVisitComplete')
    navigateToHome({ shouldRefresh: false })
  }

  /** The row is there before the form has gone. */
  const create = (goalCount: number | null) => {
    const { routineForm, user } = store.getState()
    const { profile } = user
    if (!profile) return
    setIsSaving(true)
    const isCopy = mode === RoutineFormMode.Copy
    // The fields after the spread win over it, so recurrenceStartedAt becomes the start date
    // whatever the choices held. A copy has null for both counts; others start with 0 successes,
    // and a goal of 0 is stored as null.
    const created: CreateRoutinePayload = {
      ...getSettings(values, routineForm),
      id: Routine.generateId(),
      userUid: profile.userUid,
      routineVariant: values.variant,
      startDate: values.startDate,
      recurrenceStartedAt: values.startDate,
      finishDate: getFinishDate(values.finishDate, values.variant),
      goalCount: isCopy ? null : goalCount || null,
      successCount: isCopy ? null : 0,
      order: Date.now(),
    }
    store.dispatch(routineCreated(created))
    if (!isCopy) countSettings(profile.userUid, created)
    trackNewRoutine(mode, created)
    if (mode === RoutineFormMode.RecommendRoutine && routineRecordTemplate)
      trackSuggestion(routineRecordTemplate)

    if (isCopy || mode === RoutineFormMode.RecommendRoutine) return leaveTakenRoutine(profile)
    raiseFlag(profile, 'habitFormVisitComplete')
    leaveNewRoutine(created, profile)
  }

  const update = async (range: EditRange) => {
    const { routineForm, user, home } = store.getState()
    const { profile } = user
    if (!profile || !routine || !routineRecordTemplate) return
    const { userUid, nickname } = profile
    // Taken before the wait below, so that selecting another day meanwhile cannot move the edit.
    const day = startOfDay(home.selectedDate)
    setIsSaving(true)
    // Nothing is dispatched before the versions arrive, so a failed load leaves the store as it
    // was and the form can be saved again. An empty list is not a failure: the edit goes on.
    const versions = await core.routineRecordTemplate
      .list({ userUid: routine.userUid, routineId: routine.id })
      .catch(() => null)
    if (!versions) {
      setIsSaving(false)
      notify({
        icon: 'PelkoWarnIcon',
        text: t('ASSETS_COMMON_USE_INTERNET_DISCONNECTED_TOAST_TEXT'),
        type: 'error',
        delay: 2_000,
      })
      return
    }

    const settings = getSettings(values, routineForm)
    // The routine itself takes only the goal count and the time of the update. The other settings
    // go to its template, for the chosen range.
    const edited = routine.copyWith({ goalCount: routineForm.goalCount, updatedAt: new Date() })
    store.dispatch(routineUpdated(edited))
    store.dispatch(
      routineRecordTemplateUpdated({
        // What comes back after an edit of one day is what held on that day.
        currentTemplate:
          getEffectiveTemplate({ allTemplates: versions, selectedDate: day }) ??
          routineRecordTemplate,
        currentTemplates: versions,
        updateParams: { userUid, ...settings },
        from: range === EditRange.EveryDay ? firstDay() : day,
        to: range === EditRange.SelectedDay ? day : addYears(day, 10),
      }),
    )
    countSettings(userUid, settings, routineRecordTemplate)
    trackEdit(
      { routine, recordTemplate: routineRecordTemplate },
      { routine: edited, recordTemplate: routineRecordTemplate.copyWith(settings) },
    )
    // Only an edit that turns the routine secret gets the secret greeting. A routine that was
    // secret before gets the usual message.
    if (settings.isSecret && !routineRecordTemplate.isSecret) greet(MESSAGES.Secret, nickname)
    else
      notify({
        icon: 'PelkoCheerIcon',
        text: t('ROUTINE_FORM_SCREEN_UPDATE_SUCCESS_TOAST_MESSAGE', { nickname }),
      })
    navigateToHome({ shouldRefresh: false })
  }

  return { isSaving, create, update }
}
