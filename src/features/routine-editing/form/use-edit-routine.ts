import { addYears } from 'date-fns/addYears'
import { useEffect, useRef, useState } from 'react'
import { core } from '#/data/core'
import { firstDay, startOfDay } from '#/domain/dates'
import type { Routine } from '#/domain/routine'
import type { RoutineRecordTemplate } from '#/domain/routine-record-template'
import { getEffectiveTemplate } from '#/domain/routine-template-versioning'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import {
  greet,
  ROUTINE_CREATION_SUCCESS_MESSAGES as MESSAGES,
} from '#/features/routine-editing/creation-toasts'
import { notify } from '#/features/routine-editing/notify'
import { t } from '#/localization/translation'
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

const listVersions = ({ userUid, id: routineId }: Routine) =>
  core.routineRecordTemplate.list({ userUid, routineId }).catch(() => null)

/**
 * All versions of a routine, of which the store lacks those after the visible week; null when they
 * cannot be had. They are asked for while the person still edits: without a network it takes long.
 */
function useVersions(routine?: Routine): () => Promise<RoutineRecordTemplate[] | null> {
  const asked = useRef<ReturnType<typeof listVersions>>(undefined)
  useEffect(() => {
    if (routine) asked.current = listVersions(routine)
  }, [routine])
  return async () => (await asked.current) ?? (routine ? listVersions(routine) : null)
}

/** Stores what the form has changed, for the days that the person chooses. */
export function useEditRoutine(
  { routine, routineRecordTemplate }: RoutineFormParams,
  values: RoutineFormValues,
) {
  const store = useAppStore()
  const navigateToHome = useNavigateToHome()
  const getVersions = useVersions(routine)
  const [isSaving, setIsSaving] = useState(false)

  const edit = async (range: EditRange) => {
    const { routineForm, user, home } = store.getState()
    const { profile } = user
    if (!profile || !routine || !routineRecordTemplate) return
    const { userUid, nickname } = profile
    const day = startOfDay(home.selectedDate)
    setIsSaving(true)
    const versions = await getVersions()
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
