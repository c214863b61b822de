import { addYears } from 'date-fns/addYears'
import { useEffect, useRef, useState } from 'react'
import { core } from '#/data/core'
import { firstDay, startOfDay } from '#/domain/dates'
import type { Routine } from '#/domain/routines/routine'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { wait } from '#/domain/wait'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import {
  greet,
  ROUTINE_CREATION_SUCCESS_MESSAGES as MESSAGES,
} from '#/features/routine-editing/creation-toasts'
import { t } from '#/localization/translation'
import { notify } from '#/services/modality'
import { useAppStore } from '#/store/hooks'
import { routineUpdated } from '#/store/slices/routine'
import { routineRecordTemplateUpdated } from '#/store/slices/routine-record-template'
import { countSettings } from './counters'
import { getSettings } from './settings'
import { trackEdit } from './tracking'
import type { RoutineFormParams, RoutineFormValues } from './values'

/** The days for which an edit holds. */
export enum EditRange {
  EveryDay = 'EveryDay',
  SelectedDay = 'SelectedDay',
  FromSelectedDay = 'FromSelectedDay',
}

/** Without a network the cloud's client takes up to ten seconds to say so. */
const PATIENCE = 2_000

/**
 * Asks for all versions of a routine; the store lacks those after the visible week. The returned
 * function hands them out. When the cloud is late, what the phone knows has to do.
 */
function askForVersions({ userUid, id: routineId }: Routine) {
  const asked = core.routineRecordTemplate.list({ userUid, routineId }).catch(() => undefined)
  const isLate = wait(PATIENCE)
  return async (): Promise<RoutineRecordTemplate[]> =>
    (await Promise.race([asked, isLate])) ??
    core.routineRecordTemplate.listKnown({ userUid, routineId })
}

/** Stores what the form has changed, for the days that the person chooses. */
export function useEditRoutine(
  { routine, routineRecordTemplate }: RoutineFormParams,
  values: RoutineFormValues,
) {
  const store = useAppStore()
  const navigateToHome = useNavigateToHome()
  const getVersions = useRef<ReturnType<typeof askForVersions>>(undefined)
  const [isSaving, setIsSaving] = useState(false)
  useEffect(() => {
    // The answer comes while the person still edits.
    if (routine) getVersions.current = askForVersions(routine)
  }, [routine])

  const edit = async (range: EditRange) => {
    const { routineForm, user, home } = store.getState()
    const { profile } = user
    if (!profile || !routine || !routineRecordTemplate) return
    const { userUid, nickname } = profile
    const day = startOfDay(home.selectedDate)
    setIsSaving(true)
    const versions = await getVersions.current?.().catch(() => null)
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

    const settings = getSettings(values, routineForm)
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
    if (settings.isSecret && !routineRecordTemplate.isSecret) greet(MESSAGES.Secret, nickname)
    else
      notify({
        icon: 'PelkoCheerIcon',
        text: t('ROUTINE_FORM_SCREEN_UPDATE_SUCCESS_TOAST_MESSAGE', { nickname }),
      })
    navigateToHome({ shouldRefresh: false })
  }

  return { isSaving, edit }
}
