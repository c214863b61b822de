/*
 * Loads the user's paused routines with the version in effect today and offers to restart or
 * finish them. Both actions ask first, then dispatch to the store and end in settle, which hides
 * the routine and shows a message. The loaded list itself is not changed; the hook filters it by
 * the ids settled so far.
 */
import { useState } from 'react'
import { type Answer, asAnswer } from '#/data/answers'
import { core } from '#/data/core'
import { addDays, startOfDay } from '#/domain/dates'
import type { Routine } from '#/domain/routines/routine'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { confirmRestart } from '#/features/home/menus/confirm-restart'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import { formatLocaleDateString } from '#/localization/date-formats'
import { getCurrentLanguage, t } from '#/localization/translation'
import { notify } from '#/services/modality'
import { trackRoutineFinished, trackRoutineMenuPress } from '#/services/routine-events'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { routineFinished, routineVacationFinished } from '#/store/slices/routine'
import { ConfirmModalPelkoType, confirm } from '#/ui/modals'
import { useLoad } from '#/ui/screen/use-load'

export interface PausedRoutine {
  routine: Routine
  /** The version that is in effect today. */
  version: RoutineRecordTemplate
}

/**
 * Loads the templates of the routines in parallel, so one failing request rejects the whole load.
 * Routines that already have a finish date are left out before any templates are requested.
 */
async function loadPausedRoutines(userUid: string): Promise<Answer<PausedRoutine>> {
  const routines = await core.routine.listVacationRoutines({ userUid })
  const paused = await Promise.all(
    routines
      .filter(({ finishDate }) => finishDate === null)
      .map(async routine => {
        const allTemplates = await core.routineRecordTemplate.list({
          userUid,
          routineId: routine.id,
        })
        const version = getEffectiveTemplate({ allTemplates, selectedDate: new Date() })
        // Wrapping the result in an array lets flat drop routines without a version in effect:
        // [[a], [], [b]] becomes [a, b].
        return version ? [{ routine, version }] : []
      }),
  )
  // Filtering and mapping produce a plain array, so the confirmed flag is carried over from the
  // routine list. The templates' answers do not affect it.
  return asAnswer(paused.flat(), routines.isConfirmed)
}

export function usePausedRoutines() {
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  const { dispatch, getState } = useAppStore()
  const navigateToHome = useNavigateToHome()
  // The user's id is the key of the load; without a profile the list is empty and nothing is
  // requested.
  const load = useLoad(userUid ?? '', async () => (userUid ? loadPausedRoutines(userUid) : []))
  const [settledIds, setSettledIds] = useState<string[]>([])

  function settle({ id }: Routine, text: string): void {
    // Uses the updater form because settle runs from a modal's callback, perhaps long after the
    // render that created it; a captured list could lose ids added since.
    setSettledIds(ids => [...ids, id])
    const label = t('VACATION_ROUTINE_SCREEN_RESTART_TOAST_HOME_BUTTON_LABEL')
    notify({ text, delay: 2_500, link: { label, onPress: () => navigateToHome() } })
  }

  function restart({ routine, version }: PausedRoutine): void {
    confirmRestart(routine, version, () => {
      dispatch(routineVacationFinished({ routine, routineRecordTemplate: version }))
      settle(routine, t('VACATION_ROUTINE_SCREEN_RESTART_TOAST_TITLE'))
    })
  }

  function finish({ routine, version }: PausedRoutine): void {
    // The last day is the one selected on the home screen, which need not be today. It is read
    // from the store when the button is pressed, so the date in the question is also the one that
    // gets saved.
    const lastDay = startOfDay(getState().home.selectedDate)
    const date = formatLocaleDateString(lastDay, 'month_long_day_numeric', getCurrentLanguage())
    confirm({
      key: 'FinishAndDeleteConfirmModal',
      pelkoType: ConfirmModalPelkoType.check,
      title: t('ROUTINE_ACTION_FINISH_TITLE'),
      body: t('VACATION_FINISH_MODAL_BODY', { title: version.title, date }),
      negativeButtonLabel: t('ROUTINE_ACTION_NEGATIVE_BUTTON_LABEL'),
      positiveButtonLabel: t(
        'BOTTOM_SHEET_MODAL_WITH_SELECTOR_FINISH_ROUTINE_POSITIVE_BUTTON_LABEL',
      ),
      isPositiveButtonLabelColorRed: true,
      onConfirm() {
        // The finish date is the day after the last one: a last day of 5 May is stored as 6 May.
        // The question and the analytics event use the last day itself.
        const ending = { finishDate: addDays(lastDay, 1), updatedAt: new Date() }
        dispatch(routineFinished(routine.copyWith(ending)))
        trackRoutineFinished(routine, version, lastDay)
        settle(routine, t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_TOAST_TEXT_FINISH_ROUTINE'))
      },
    })
    // Counts the press on the menu item, not the outcome: it runs without waiting for an answer to
    // the question.
    trackRoutineMenuPress(routine.variant, 'finish')
  }

  // Stays undefined until the load has a value, so a list that is still loading is not mistaken
  // for an empty one.
  const value = load.value?.filter(({ routine }) => !settledIds.includes(routine.id))
  return { paused: { ...load, value }, restart, finish }
}
