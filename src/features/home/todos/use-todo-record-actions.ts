/*
 * Handles completing, reopening and postponing a to-do by dispatching its id to the to-do slice,
 * with haptics, analytics or a toast as feedback. The row and the option bar share these
 * functions. Each of the three closes open options before it dispatches its change, while the memo
 * handlers open the memo form and leave the status alone.
 */
import { useAtomValue } from 'jotai'
import { addDays } from '#/domain/dates'
import { MemoType } from '#/domain/enums'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import { markFirstRecord } from '#/features/home/table/green-light-mark'
import { describeRow } from '#/features/home/table/use-record-actions'
import { closeRecordOptions, editMemo } from '#/features/home/table/use-record-options'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { t } from '#/localization/translation'
import { impactLight } from '#/platform/haptics'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'
import { useAppStore } from '#/store/hooks'
import { todoDelayed, todoRemoved, todoSucceed } from '#/store/slices/todo'
import { completeTableOnboarding } from '#/store/use-interaction-flag'

/** Lets the star burst finish. */
const AFTER_STAR_BURST = 500

/** The actions of a to-do's record cell and its options. */
export function useTodoRecordActions() {
  const store = useAppStore()
  const { dispatch } = store
  const language = useAtomValue(languageAtom)

  // Shared by `succeed` and `delay`. `reopen` closes the options itself, since taking a record
  // back must not mark a first record.
  const begin = () => {
    markFirstRecord(dispatch)
    closeRecordOptions(store)
  }

  const succeed = (info: HomeTableItemInfo, celebrate?: () => void) => {
    begin()
    dispatch(todoSucceed(info.id))
    trackEvent({ eventName: EventNames.save_todo_record, data: describeRow(info) })
    celebrate?.()
    impactLight()
    setTimeout(() => completeTableOnboarding(store), AFTER_STAR_BURST)
  }

  const reopen = (info: HomeTableItemInfo) => {
    closeRecordOptions(store)
    impactLight()
    dispatch(todoRemoved(info.id))
    trackEvent({ eventName: EventNames.save_todo_record_null, data: describeRow(info) })
  }

  const delay = (info: HomeTableItemInfo) => {
    begin()
    dispatch(todoDelayed(info.id))
    trackEvent({ eventName: EventNames.save_todo_record_delay, data: describeRow(info) })
    // Counts from the to-do's own date and not from today: one dated May 3 is announced for May 4,
    // even if it is postponed later.
    const tomorrow = formatLocaleDateString(
      addDays(info.date, 1),
      'month_long_day_numeric',
      language,
    )
    notify({ text: t('HOME_TABLE_PANEL_TODO_DELAY_TOAST_TEXT', { tomorrow }) })
  }

  return {
    rowReports: { onPressSuccess: succeed, onPressRemove: reopen },
    optionHandlers: {
      // Passes on the row alone, so no celebration can start from the option bar.
      onPressSuccess: (info: HomeTableItemInfo) => succeed(info),
      onPressDelay: delay,
      onPressShortMemo: (info: HomeTableItemInfo) => editMemo(dispatch, info, MemoType.Short),
      onPressLongMemo: (info: HomeTableItemInfo) => editMemo(dispatch, info, MemoType.Long),
    },
  }
}
