/*
 * Turns presses on a routine's record cell and its option bar into store updates, haptics, toasts
 * and analytics events. Both sets of returned handlers share the same inner functions; the row's
 * set can also pass a celebration callback. Success, rest and skip mark the first record and close
 * whatever is open before they go on. A status change is dispatched as a copy of the row with the
 * new status, while a success that needs more input moves to another screen or the memo form
 * instead.
 */
import { formatDateId, getDifference } from '#/domain/dates'
import { MemoType, RecurrenceType } from '#/domain/enums'
import { type HomeTableItemInfo, HomeTableItemStatus } from '#/domain/home-table/home-table-item'
import { getWayToSuccess, holdsMeasuredValue } from '#/domain/home-table/recording'
import { isTrackRoutine } from '#/domain/routines/routine-variant'
import { impactLight } from '#/platform/haptics'
import { trackEvent } from '#/services/analytics'
import { formatBoolean, unlessSecret } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppStore } from '#/store/hooks'
import {
  homeTableInfoRemoved,
  homeTableInfoRest,
  homeTableInfoSkip,
  homeTableInfoSuccess,
  itemRecordDismissed,
} from '#/store/slices/home'
import { useInteractionFlag } from '#/store/use-interaction-flag'
import { markFirstRecord } from './green-light-mark'
import { confirmRemoval } from './record-modals'
import { showRestToast, showSuccessToast } from './record-toasts'
import { closeRecordOptions, editMemo } from './use-record-options'

/** Lets the star burst finish before the toast. */
const TOAST_DELAY = 500

const { success, rest, skip, empty } = HomeTableItemStatus

/** The analytics data of a row, without the title if the row is private. */
export const describeRow = (info: HomeTableItemInfo) => ({
  ...unlessSecret(info, { Title: info.title }),
  When: getDifference(info.date),
  Secret: formatBoolean(info.isSecret),
  'Time Filter': info.time,
})

const describeRoutine = (info: HomeTableItemInfo) => ({
  ...describeRow(info),
  'Routine Variant': info.routineVariant,
  highlight: formatBoolean(Boolean(info.highlightColor)),
})

/** The actions of a routine's record cell and its options. */
export function useRecordActions() {
  const store = useAppStore()
  const { dispatch, getState } = store
  const { handleHabitTableOnboardingComplete } = useInteractionFlag()

  // `more` is spread last, so its entries win over the standard ones with the same key.
  const trackRecord = (info: HomeTableItemInfo, SuccessOrRest: 'Success' | 'Rest', more = {}) =>
    trackEvent({
      eventName: EventNames.save_routine_record_complete,
      data: {
        SuccessOrRest,
        ...describeRoutine(info),
        category: info.category,
        selectedDate: formatDateId(getState().home.selectedDate),
        ...more,
      },
    })

  // Branches on the result of `getWayToSuccess`. With 'atOnce' the success is dispatched here,
  // 'conditionCheck' hands the row to that screen, and any other result opens the short memo. In
  // the last two cases no status is dispatched here, and `celebrate` is not called.
  const recordSuccess = (info: HomeTableItemInfo, celebrate?: () => void) => {
    // Taken before the dispatches, so the delayed toast gets the user as of the press.
    const { user } = getState()
    const way = getWayToSuccess(info)
    if (!isTrackRoutine(info.routineVariant)) impactLight()
    markFirstRecord(dispatch)
    closeRecordOptions(store)
    if (way === 'atOnce') {
      dispatch(homeTableInfoSuccess({ nextInfo: info.copyWith({ status: success }) }))
      celebrate?.()
      setTimeout(() => showSuccessToast(info, user), TOAST_DELAY)
      trackRecord(info, 'Success')
    } else if (way === 'conditionCheck') navigateTo(RouteName.ConditionCheck, { info })
    else {
      // Must come after `closeRecordOptions`, which would dismiss the memo opened here.
      editMemo(dispatch, info, MemoType.Short)
      trackRecord(info, 'Success', {
        RecurrenceType: info.recurrenceTimes ? RecurrenceType.times : RecurrenceType.days,
      })
    }
    // Scheduled whichever of the three ways was taken.
    setTimeout(handleHabitTableOnboardingComplete, TOAST_DELAY)
  }

  const recordRest = (info: HomeTableItemInfo) => {
    const { user } = getState()
    impactLight()
    markFirstRecord(dispatch)
    closeRecordOptions(store)
    dispatch(homeTableInfoRest({ nextInfo: info.copyWith({ status: rest }) }))
    setTimeout(() => showRestToast(user), TOAST_DELAY)
    trackRecord(info, 'Rest')
  }

  const recordSkip = (info: HomeTableItemInfo) => {
    impactLight()
    markFirstRecord(dispatch)
    closeRecordOptions(store)
    dispatch(homeTableInfoSkip({ nextInfo: info.copyWith({ status: skip }) }))
    trackEvent({ eventName: EventNames.save_skip_record, data: describeRoutine(info) })
  }

  // Uses the same removal action as `remove`, but asks for no confirmation and sends no analytics
  // event.
  const revokeSkip = (info: HomeTableItemInfo) => {
    impactLight()
    dispatch(itemRecordDismissed())
    dispatch(homeTableInfoRemoved({ nextInfo: info.copyWith({ status: empty }) }))
  }

  const remove = (info: HomeTableItemInfo) => {
    impactLight()
    closeRecordOptions(store)
    dispatch(homeTableInfoRemoved({ nextInfo: info.copyWith({ status: empty }) }))
    trackEvent({ eventName: EventNames.save_routine_record_null, data: describeRoutine(info) })
  }

  // A row that holds a measured value is removed only from the confirmation's callback; other rows
  // are removed straight away. `remove` closes the options again after the dialog, which
  // dispatches nothing if they are still closed.
  const requestRemoval = (info: HomeTableItemInfo) => {
    if (!holdsMeasuredValue(info)) {
      remove(info)
      return
    }
    closeRecordOptions(store)
    confirmRemoval(() => remove(info))
  }

  return {
    rowReports: {
      onPressSuccess: recordSuccess,
      onPressRemove: requestRemoval,
      onPressRevokeSkip: revokeSkip,
    },
    optionHandlers: {
      // The wrapper passes on the row alone, so a further argument from the option bar cannot be
      // taken for `celebrate`.
      onPressSuccess: (info: HomeTableItemInfo) => recordSuccess(info),
      onPressRest: recordRest,
      onPressSkip: recordSkip,
      onPressShortMemo: (info: HomeTableItemInfo) => editMemo(dispatch, info, MemoType.Short),
      onPressLongMemo: (info: HomeTableItemInfo) => editMemo(dispatch, info, MemoType.Long),
    },
  }
}
