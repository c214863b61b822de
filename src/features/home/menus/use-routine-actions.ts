/*
 * Supplies the handlers behind a routine's menu. Each one reads the store when it is pressed,
 * finds the routine and the template in effect on the row's day, and then either navigates or asks
 * for confirmation. The handlers that change the routine do so in the confirmation's callback,
 * where a dispatch comes first and a toast last. Those callbacks keep working with the routine and
 * template found at the press, even if the store has changed while the dialog was open.
 */
import { max } from 'date-fns/max'
import { core } from '#/data/core'
import { formatDateId, startOfDay } from '#/domain/dates'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import type { Routine } from '#/domain/routines/routine'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import {
  getEffectiveTemplate,
  getValidRoutineRecordTemplates,
} from '#/domain/routines/routine-template-versioning'
import { isChallengeRoutine } from '#/domain/routines/routine-variant'
import { formatLocaleDateString } from '#/localization/date-formats'
import { getCurrentLanguage, t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { trackEvent } from '#/services/analytics'
import { formatBoolean, unlessSecret } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'
import { navigateTo } from '#/services/navigation'
import { RoutineFormMode } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { describeEnd, trackRoutineFinished, trackRoutineMenuPress } from '#/services/routine-events'
import { useAppStore } from '#/store/hooks'
import {
  routineDeleted,
  routineDuplicated,
  routineFinished,
  routineVacationFinished,
  routineVacationStarted,
} from '#/store/slices/routine'
import { ConfirmModalPelkoType, confirm } from '#/ui/modals'
import { confirmRestart } from './confirm-restart'
import { copyRoutine } from './copies'

/**
 * Removes the user's membership of the routine's party. A routine without a party needs no
 * request, and a membership that is not found counts as done.
 */
async function leaveParty({ userUid, partyId }: Routine): Promise<void> {
  if (!partyId) return
  const member = await core.partyMember.get(userUid, partyId)
  if (member) await core.partyMember.delete(member)
}

/** The actions of a routine's menu. They use the routine's settings on the row's day. */
export function useRoutineActions(info: HomeTableItemInfo) {
  // The store itself is used instead of selectors, so the handlers see the state at the time of
  // the press and not that of the last render.
  const { dispatch, getState } = useAppStore()

  const trackPress = (button: string) => trackRoutineMenuPress(info.routineVariant, button)

  /** Does nothing if the routine is no longer in the store. */
  const withRoutine =
    (act: (routine: Routine, routineRecordTemplate: RoutineRecordTemplate) => void) => () => {
      const state = getState()
      const routine = state.routine.routines.find(({ id }) => id === info.id)
      // A routine can have several templates; this picks the one that applies on the row's day.
      // Title and highlight setting come from it, so a row on an older day can show an older title
      // in its dialogs.
      const version = getEffectiveTemplate({
        allTemplates: getValidRoutineRecordTemplates(
          state.routineRecordTemplate.routineRecordTemplates,
          info.id,
        ),
        selectedDate: info.date,
      })
      // Both are needed: a routine without a template for that day is ignored in the same way as a
      // missing one.
      if (routine && version) act(routine, version)
    }

  // Sends its own event instead of using trackPress, and opens the statistics at the row's day.
  const openStatistics = withRoutine((routine, routineRecordTemplate) => {
    trackEvent({
      eventName: EventNames.press_navigate_routine_statistics_button,
      data: {
        variant: routine.variant,
        highlight: formatBoolean(routineRecordTemplate.isHighlightColorEnable()),
      },
    })
    navigateTo(RouteName.RoutineStatistics, { routineId: routine.id, date: info.date })
  })

  // The form gets the template of the row's day along with the routine, so it starts from the
  // settings that applied then.
  const modify = withRoutine((routine, routineRecordTemplate) => {
    navigateTo(RouteName.RoutineForm, {
      routedRoutineFormMode: RoutineFormMode.Update,
      routedRoutineVariant: routine.variant,
      routine,
      routineRecordTemplate,
    })
    trackPress('modify')
  })

  const duplicate = withRoutine((routine, version) => {
    const { title } = version
    trackPress('duplicate')
    confirm({
      key: 'DuplicateRoutineConfirmModal',
      pelkoType: ConfirmModalPelkoType.check,
      title: t('ROUTINE_ACTION_DUPLICATE_TITLE'),
      body: t('ROUTINE_ACTION_DUPLICATE_BODY', { title }),
      positiveButtonLabel: t('ROUTINE_ACTION_DUPLICATE_POSITIVE_BUTTON_LABEL'),
      onConfirm() {
        const { selectedDate, currentDate } = getState().home
        // The copy starts on the later of the two days, so it cannot start before the current
        // date. With the 10th as current date, a selected 8th gives the 10th and a selected 12th
        // gives the 12th. Both are read at confirmation, not at the press.
        const startDate = max([selectedDate, currentDate])
        const createRoutinePayload = copyRoutine(routine, version, startDate)
        dispatch(routineDuplicated({ createRoutinePayload, copyTargetItemId: routine.id }))
        trackEvent({ eventName: EventNames.duplicate_active_routine })
        notify({ text: t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_TOAST_TEXT_COPY_COMPLETE', { title }) })
      },
    })
  })

  const pause = withRoutine((routine, version) => {
    trackPress('vacation')
    confirm({
      key: 'VacationRoutineConfirmModal',
      pelkoType: ConfirmModalPelkoType.cheer,
      title: t('ROUTINE_ACTION_VACATION_TITLE'),
      body: t('ROUTINE_ACTION_VACATION_BODY', { title: version.title }),
      positiveButtonLabel: t('ROUTINE_ACTION_VACATION_POSITIVE_BUTTON_LABEL'),
      onConfirm() {
        // The current day, not the day that the table shows.
        const today = startOfDay(new Date())
        // Setting vacationStartDate is what marks the routine as paused, and the menu then offers
        // a restart instead.
        dispatch(routineVacationStarted(routine.copyWith({ vacationStartDate: today })))
        // The event describes the routine from its start date. Without one the pause still takes
        // effect but is not reported.
        if (routine.startDate)
          trackEvent({
            eventName: EventNames.vacation_active_routine,
            data: {
              ...describeEnd(routine, version, routine.startDate),
              'Rest Date': formatDateId(today),
              Nudge: 'X',
              Challenge: formatBoolean(version.isHighlightColorEnable()),
            },
          })
        notify({
          icon: 'PelkoGoodIcon',
          text: t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_TOAST_TEXT_REST_ROUTINE'),
        })
      },
    })
  })

  // confirmRestart handles the question. The store update and the toast are in the callback passed
  // to it, so nothing changes before it calls back.
  const restart = withRoutine((routine, routineRecordTemplate) =>
    confirmRestart(routine, routineRecordTemplate, () => {
      dispatch(routineVacationFinished({ routine, routineRecordTemplate }))
      notify({ text: t('VACATION_ROUTINE_SCREEN_RESTART_TOAST_TITLE') })
    }),
  )

  const finish = withRoutine((routine, version) => {
    // Fixed at the press, so that the date named in the dialog is the one that gets stored. It is
    // the day selected on the home screen, at its start.
    const finishDate = startOfDay(getState().home.selectedDate)
    const date = formatLocaleDateString(finishDate, 'month_long_day_numeric', getCurrentLanguage())
    trackPress('finish')
    confirm({
      key: 'FinishRoutineConfirmModal',
      pelkoType: ConfirmModalPelkoType.check,
      title: t('ROUTINE_ACTION_FINISH_TITLE'),
      body: t('ROUTINE_ACTION_FINISH_BODY', { date }),
      positiveButtonLabel: t(
        'BOTTOM_SHEET_MODAL_WITH_SELECTOR_FINISH_ROUTINE_POSITIVE_BUTTON_LABEL',
      ),
      onConfirm() {
        // Finishing keeps the routine and only sets its finish date; removing it is left to the
        // delete action.
        dispatch(routineFinished(routine.copyWith({ finishDate, updatedAt: new Date() })))
        trackRoutineFinished(routine, version, finishDate)
        notify({ text: t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_TOAST_TEXT_FINISH_ROUTINE') })
      },
    })
  })

  // Only the dialog's title differs for a challenge; the steps after confirmation are the same.
  const remove = withRoutine((routine, version) => {
    trackPress('delete')
    confirm({
      key: 'DeleteRoutineConfirmModal',
      pelkoType: ConfirmModalPelkoType.warning,
      title: t(
        isChallengeRoutine(routine.variant)
          ? 'CHALLENGE_DELETE_TITLE'
          : 'BOTTOM_SHEET_MODAL_WITH_SELECTOR_DELETE_ROUTINE_TITLE',
      ),
      body: t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_DELETE_ROUTINE_BODY'),
      positiveButtonLabel: t(
        'BOTTOM_SHEET_MODAL_WITH_SELECTOR_DELETE_ROUTINE_POSITIVE_BUTTON_LABEL',
      ),
      isPositiveButtonLabelColorRed: true,
      onConfirm() {
        dispatch(routineDeleted({ routineId: routine.id }))
        // Runs after the routine has left the store, which works because leaveParty takes its ids
        // from the routine captured at the press. The toast does not wait for the request.
        inBackground(leaveParty(routine), 'leaveParty')
        trackEvent({
          eventName: EventNames.delete_active_routine,
          data: {
            ...unlessSecret(version, { Title: version.title }),
            'Routine Variant': routine.variant,
          },
        })
        notify({ text: t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_TOAST_TEXT_DELETE_ROUTINE') })
      },
    })
  })

  return { openStatistics, modify, duplicate, pause, restart, finish, remove }
}
