/*
 * Holds the selection behind the screen on which several routines are finished together. The
 * active routines are read from the store once, and toggle only changes a list of ids, from which
 * the kept and finished lists are derived on each render. Nothing reaches the store until
 * complete, which finishes the chosen routines, reports the counts, leaves for Home and opens the
 * onboarding popup. Until then, leaving after a change asks for confirmation.
 */
import { useState } from 'react'
import { startOfDay } from '#/domain/dates'
import { OrganizeItemInfo } from '#/domain/home-table/organize-item'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { useAppStore } from '#/store/hooks'
import type { RootState } from '#/store/reducers'
import { recommendRoutineOnboardingPopupOpened } from '#/store/slices/onboarding'
import { routineChunkFinished } from '#/store/slices/routine'
import { useConfirmLeave } from '#/ui/form/use-confirm-leave'

/** The routines that are active today, in the order in which they were created. */
function listActive({
  routine: { routines },
  routineRecordTemplate,
}: RootState): OrganizeItemInfo[] {
  const today = startOfDay(new Date())
  // A routine that starts today is included, but one whose finish date is today is not. Routines
  // without a start date or with a vacation start date are left out.
  return routines
    .filter(
      ({ startDate, finishDate, vacationStartDate }) =>
        startDate &&
        startDate <= today &&
        !vacationStartDate &&
        (!finishDate || finishDate > today),
    )
    .flatMap(routine => {
      const allTemplates = routineRecordTemplate.routineRecordTemplates[routine.id]
      // A routine with no version in effect today is dropped, because flatMap flattens the empty
      // array away.
      const version = getEffectiveTemplate({ allTemplates, selectedDate: today })
      return version ? { routine, version } : []
    })
    .sort((one, other) => (one.version.order ?? 0) - (other.version.order ?? 0))
    .map(({ routine, version }) =>
      OrganizeItemInfo.fromRoutine({ routine, routineRecordTemplate: version, targetDate: today }),
    )
}

const trackClose = (CTA: string) =>
  trackEvent({ eventName: EventNames.press_reorganization_routines_close, data: { CTA } })

export function useReorganization() {
  const { dispatch, getState } = useAppStore()
  const navigateToHome = useNavigateToHome()
  // The initializer runs once, so later store changes neither add nor remove rows while the person
  // is choosing.
  const [active] = useState(() => listActive(getState()))
  // Undefined until the first change.
  const [givenUp, setGivenUp] = useState<string[]>()
  const [isSaving, setIsSaving] = useState(false)
  const ids = givenUp ?? []
  const kept = active.filter(({ id }) => !ids.includes(id))
  const finished = active.filter(({ id }) => ids.includes(id))

  // The question depends on whether anything was ever toggled, not on the current selection.
  // Giving up a routine and taking it back leaves an empty array, which still counts as a change.
  const { allowLeaving } = useConfirmLeave(givenUp !== undefined, {
    key: 'RoutineReorganizationGoBackAlertModal',
    body: t('ROUTINE_REORGANIZATION_SCREEN_GO_BACK_ALERT_MODAL_MESSAGE'),
    negativeButtonLabel: t(
      'ROUTINE_REORGANIZATION_SCREEN_GO_BACK_ALERT_MODAL_NEGATIVE_BUTTON_LABEL',
    ),
    positiveButtonLabel: t(
      'ROUTINE_REORGANIZATION_SCREEN_GO_BACK_ALERT_MODAL_POSITIVE_BUTTON_LABEL',
    ),
    onCancel: () => trackClose('돌아가기'),
    onConfirm: () => trackClose('끝낼래'),
  })

  function complete(): void {
    setIsSaving(true)
    // The start of today is used as the finish date because listActive keeps only later finish
    // dates. The routines therefore stop being active today, not tomorrow.
    const ending = { finishDate: startOfDay(new Date()), updatedAt: new Date() }
    // Reads the store again for the full routine objects, since the rows hold only display items.
    // An id that is no longer in the store is skipped.
    const routines = getState().routine.routines.filter(({ id }) => ids.includes(id))
    dispatch(routineChunkFinished(routines.map(routine => routine.copyWith(ending))))
    trackEvent({
      eventName: EventNames.complete_reorganization_routines,
      data: {
        CTA: '하고 싶은 루틴만 남았어',
        numberOfAddedRoutines: kept.length,
        numberOfDeletedRoutines: finished.length,
      },
    })
    // Must come before the navigation, which would otherwise meet the question about leaving.
    allowLeaving()
    navigateToHome()
    dispatch(recommendRoutineOnboardingPopupOpened())
  }

  const toggle = (id: string) =>
    setGivenUp(ids.includes(id) ? ids.filter(other => other !== id) : [...ids, id])

  return { kept, finished, toggle, complete, isSaving }
}
