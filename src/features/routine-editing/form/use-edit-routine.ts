/*
 * Saves changes to an existing routine for one day, from one day onwards, or for all days. A
 * routine's settings are held in versions that apply to date ranges, so the hook requests them
 * when the form opens and needs them before it can save. The edit function works out what changed,
 * runs its checks, and only then updates the routine and its versions in the store. Counters,
 * analytics, messages and the return to Home follow.
 */
import { useEffect, useRef, useState } from 'react'
import { core } from '#/data/core'
import { firstDay, startOfDay } from '#/domain/dates'
import { isMissed } from '#/domain/routines/alarm-time'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { getSettings } from '#/domain/routines/routine-settings'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { openEnd, pickChangedSettings } from '#/domain/routines/version-edit'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import { warnIfMuted } from '#/features/routine-editing/alarm/warn-if-muted'
import { askForVersions } from '#/features/routine-editing/ask-for-versions'
import {
  greet,
  ROUTINE_CREATION_SUCCESS_MESSAGES as MESSAGES,
} from '#/features/routine-editing/creation-toasts'
import { refuseIfDeleted } from '#/features/routine-editing/refuse-if-deleted'
import { t } from '#/localization/translation'
import { notify } from '#/services/modality'
import { useAppStore } from '#/store/hooks'
import { routineUpdated } from '#/store/slices/routine'
import { routineRecordTemplateUpdated } from '#/store/slices/routine-record-template'
import { refuse } from '#/ui/form/refuse'
import { countSettings } from './counters'
import { trackEdit } from './tracking'
import { openForm, type RoutineFormParams, type RoutineFormValues } from './values'

/**
 * The declared order is also the order of the buttons in the range sheet.
 */
export enum EditRange {
  EveryDay = 'EveryDay',
  SelectedDay = 'SelectedDay',
  FromSelectedDay = 'FromSelectedDay',
}

export function useEditRoutine(params: RoutineFormParams, values: RoutineFormValues) {
  const { routine, routineRecordTemplate } = params
  const store = useAppStore()
  const navigateToHome = useNavigateToHome()
  // A ref, because receiving the function need not render the form again. It is empty until the
  // effect has run for a routine.
  const getVersions = useRef<() => Promise<RoutineRecordTemplate[]>>(undefined)
  const [isSaving, setIsSaving] = useState(false)
  useEffect(() => {
    // Requested when the form opens, so that saving seldom has to wait.
    if (!routine) return
    const { userUid, id: routineId } = routine
    getVersions.current = askForVersions(core.routineRecordTemplate, { userUid, routineId })
  }, [routine])

  const edit = async (range: EditRange) => {
    const { routineForm, user, home, routine: held } = store.getState()
    const { profile } = user
    if (!profile || !routine || !routineRecordTemplate) return
    const { userUid, nickname } = profile
    // The start of the day selected on Home, which need not be today. It bounds the range of the
    // edit below.
    const day = startOfDay(home.selectedDate)
    const settings = getSettings(values, routineForm)
    // Opening the form already converts some values, such as colours to those of the theme.
    const opened = openForm(params, profile, day)
    // Opens the form a second time to learn its starting point. Choices that openForm does not
    // return are filled in from the current state, so they compare as equal. If only the title was
    // edited, only the title is passed on to the versions.
    const changes = pickChangedSettings(
      getSettings(opened.values, { ...routineForm, ...opened.choices }),
      settings,
    )
    // Without this test, changing just the title on a day whose alarm time has passed would be
    // refused too.
    const isAlarmNew = settings.isAlarmEnabled && 'alarmTime' in changes
    if (range === EditRange.SelectedDay && isAlarmNew && isMissed(values, day)) {
      refuse('TODO_FORM_SCREEN_VALIDATION_TOAST_MESSAGE_ALARM')
      return
    }
    // Set before the first wait. Both early returns below must reset it, or the form would stay in
    // its saving state. After a successful save it stays true, which keeps the question about
    // unsaved changes away while Home opens.
    setIsSaving(true)
    const find = () => core.routine.find(userUid, routine.id)
    if (await refuseIfDeleted(routine, held.routines, find)) {
      setIsSaving(false)
      return
    }
    const versions = await getVersions.current?.()
    // Stops before anything is dispatched, so a failed request leaves the routine and its versions
    // as they were.
    if (!versions?.length) {
      setIsSaving(false)
      notify({
        icon: 'PelkoWarnIcon',
        text: t('ASSETS_COMMON_USE_INTERNET_DISCONNECTED_TOAST_TEXT'),
        type: 'error',
        delay: 2_000,
      })
      return
    }

    // The goal count belongs to the routine and not to a version, so it applies to the whole
    // routine whichever range was chosen.
    const edited = routine.copyWith({ goalCount: routineForm.goalCount, updatedAt: new Date() })
    store.dispatch(routineUpdated(edited, routine))
    // For 10 June, SelectedDay runs from 10 June to 10 June, FromSelectedDay from 10 June to the
    // open end, and EveryDay from firstDay() to the open end.
    store.dispatch(
      routineRecordTemplateUpdated({
        // After an edit of only this day, the following days return to this version.
        currentTemplate:
          getEffectiveTemplate({ allTemplates: versions, selectedDate: day }) ??
          routineRecordTemplate,
        currentTemplates: versions,
        updateParams: { userUid, ...changes },
        from: range === EditRange.EveryDay ? firstDay() : day,
        to: range === EditRange.SelectedDay ? day : openEnd(day),
      }),
    )
    // Compared with the version the form was opened for, so a setting that was already in use does
    // not count again.
    countSettings(userUid, settings, routineRecordTemplate)
    trackEdit(
      { routine, recordTemplate: routineRecordTemplate },
      { routine: edited, recordTemplate: routineRecordTemplate.copyWith(settings) },
    )
    // The greeting for secret routines appears only when this edit made the routine secret, not on
    // later edits of one.
    if (settings.isSecret && !routineRecordTemplate.isSecret) greet(MESSAGES.Secret, nickname)
    else
      notify({
        icon: 'PelkoCheerIcon',
        text: t('ROUTINE_FORM_SCREEN_UPDATE_SUCCESS_TOAST_MESSAGE', { nickname }),
      })
    warnIfMuted(profile, settings, { before: routineRecordTemplate })
    navigateToHome({ shouldRefresh: false })
  }

  return { isSaving, edit }
}
