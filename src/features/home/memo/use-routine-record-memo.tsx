import { useEffect, useEffectEvent, useState } from 'react'
import { Keyboard } from 'react-native'
import { MemoType } from '#/domain/enums'
import { type HomeTableItemInfo, HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { getRoutineRecord } from '#/domain/routines/routine-days'
import { showDay } from '#/features/home/header/use-visible-day'
import { markFirstRecord } from '#/features/home/table/green-light-mark'
import { describeRow } from '#/features/home/table/use-record-actions'
import { formatShortMemo, parseShortMemo } from '#/localization/numbers'
import { t } from '#/localization/translation'
import { impactLight } from '#/platform/haptics'
import { trackEvent } from '#/services/analytics'
import { formatBoolean } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import { pickCongratulation } from '#/services/congratulations'
import { notify, showDialog } from '#/services/modality'
import { useAppSelector, useAppStore } from '#/store/hooks'
import {
  type HomeMemoState,
  homeTableInfoRecordMemoSuccess,
  itemRecordDismissed,
  recordMemoDismissed,
} from '#/store/slices/home'
import { todoUpdated } from '#/store/slices/todo'
import { opacityGray50 } from '#/ui/colors'
import { ConfirmModalPelkoType, confirm, TextOnlyConfirmModal } from '#/ui/modals'
import { memoDraft } from './memo-draft'
import { acceptText, isNumber, recordsNumber } from './memo-text'

const CONFIRM_KEY = 'MemoConfirmModal'

const thanks = [
  { icon: 'PelkoGoodIcon', key: 'USE_ROUTINE_RECORD_MEMO_RECORD_MEMO_SUBMIT_MESSAGES_TEXT1' },
  { icon: 'PelkoDefaultIcon', key: 'USE_ROUTINE_RECORD_MEMO_RECORD_MEMO_SUBMIT_MESSAGES_TEXT2' },
] as const

const savedEvents = {
  [MemoType.Short]: EventNames.save_short_memo,
  [MemoType.Long]: EventNames.save_long_memo,
}

/**
 * Returns a function that saves a text as the row's memo, or returns false if the row no longer
 * exists. `opened` is the row with the text that the form opened with.
 */
function useMemoStore({ type, isCompletion }: HomeMemoState, opened: HomeTableItemInfo) {
  const store = useAppStore()
  const { dispatch, getState } = store

  const storeInTodo = (text: string): boolean => {
    const todo = getState().todo.todos.find(({ id }) => id === opened.id)
    if (!todo) return false
    const before = todo.copyWith({ [type]: opened[type] })
    dispatch(todoUpdated(todo.copyWith({ [type]: text, updatedAt: new Date() }), before))
    return true
  }

  const hasRecord = () =>
    getRoutineRecord({
      allRecords: getState().routineRecord.routineRecords[opened.id],
      selectedDate: opened.date,
    }) !== undefined

  const storeInRecord = (text: string): boolean => {
    // The store holds the records of the visible week only, and Home may show another week by now.
    if (!hasRecord()) showDay(store, opened.date)
    if (!hasRecord()) return false
    const isResult = isCompletion || recordsNumber(opened, type)
    if (isResult) markFirstRecord(dispatch)
    dispatch(homeTableInfoRecordMemoSuccess({ opened, memos: { [type]: text }, isResult }))
    trackEvent({
      eventName: savedEvents[type],
      data: { ...describeRow(opened), highlight: formatBoolean(Boolean(opened.highlightColor)) },
    })
    return true
  }

  return (text: string): boolean => {
    if (!getState().user.profile) return false
    return opened.variant === HomeTableItemVariant.Todo ? storeInTodo(text) : storeInRecord(text)
  }
}

export function useRoutineRecordMemo(memo: HomeMemoState) {
  const { dispatch, getState } = useAppStore()
  const { info, type, autoFocus } = memo
  const [{ before, text }] = useState(() => {
    const opened = { before: info[type], text: info[type] }
    return (autoFocus && memoDraft.read(memo)) || opened
  })
  const store = useMemoStore(memo, info.copyWith({ [type]: before }))
  const [inputValue, setInputValue] = useState(text)
  const isNumeric = recordsNumber(info, type)
  const isChanged = inputValue !== before

  const close = () => {
    memoDraft.drop()
    dispatch(recordMemoDismissed())
  }
  const closeWithOptions = () => {
    close()
    dispatch(itemRecordDismissed())
  }

  const changeInput = (typed: string) => {
    const text = isNumeric ? parseShortMemo(typed) : typed
    const next = acceptText(info, type, inputValue, text)
    setInputValue(next)
    if (next === before) memoDraft.drop()
    else memoDraft.keep(memo, { before, text: next })
  }

  const save = () => {
    if (isNumeric && !isNumber(inputValue)) {
      if (inputValue === '' && before === '') closeWithOptions()
      return
    }
    const text = isNumeric ? inputValue.trim() : inputValue
    if (!store(text)) return
    closeWithOptions()
    impactLight()
    notify(pickCongratulation(thanks, getState().user.profile?.nickname))
  }

  const askToLeave = () => {
    Keyboard.dismiss()
    const isShort = type === MemoType.Short
    confirm({
      key: CONFIRM_KEY,
      pelkoType: ConfirmModalPelkoType.warning,
      positiveButtonLabel: t('USE_ROUTINE_RECORD_MEMO_EXIT_BUTTON_LABEL'),
      isPositiveButtonLabelColorRed: true,
      onConfirm: closeWithOptions,
      ...(isNumeric
        ? {
            title: t('TRACK_ROUTINE_CONFIRM_MODAL_TITLE'),
            body: t('USE_ROUTINE_RECORD_MEMO_TRACK_ROUTINE_WARNING_MODAL_MESSAGE'),
            negativeButtonLabel: t('USE_ROUTINE_RECORD_MEMO_CANCEL_BUTTON_LABEL'),
          }
        : {
            title: t(
              isShort
                ? 'USE_ROUTINE_RECORD_MEMO_SHORT_MEMO_DELETE_CONFIRM_MODAL_TITLE'
                : 'USE_ROUTINE_RECORD_MEMO_LONG_MEMO_DELETE_CONFIRM_MODAL_TITLE',
            ),
            body: t('USE_ROUTINE_RECORD_MEMO_LONG_MEMO_DELETE_CONFIRM_MODAL_MESSAGE'),
          }),
    })
  }

  const askToDelete = () => {
    Keyboard.dismiss()
    showDialog(CONFIRM_KEY, cancel => (
      <TextOnlyConfirmModal
        overlayColor={opacityGray50}
        title={t('USE_ROUTINE_RECORD_MEMO_LONG_MEMO_DELETE_CONFIRM_MODAL_MESSAGE')}
        positiveButtonLabel={t('USE_ROUTINE_RECORD_MEMO_DELETE_BUTTON_LABEL')}
        negativeButtonLabel={t('USE_ROUTINE_RECORD_MEMO_CANCEL_BUTTON_LABEL')}
        onRequestClose={cancel}
        onClickNegativeButton={cancel}
        onClickPositiveButton={() => {
          if (cancel() && store('')) closeWithOptions()
        }}
      />
    ))
  }

  // A memo that is only being read closes when another day is selected.
  const selectedDate = useAppSelector(({ home }) => home.selectedDate)
  const [dateAtStart] = useState(selectedDate)
  const closeUnchanged = useEffectEvent(() => {
    if (!isChanged) close()
  })
  useEffect(() => {
    if (selectedDate !== dateAtStart) closeUnchanged()
  }, [selectedDate, dateAtStart])

  return {
    inputValue: isNumeric ? formatShortMemo(inputValue, info.routineVariant) : inputValue,
    isNumeric,
    isChanged,
    canSave: !isNumeric || isNumber(inputValue),
    changeInput,
    save,
    close,
    /** Called by the back button, Escape or a press outside the form. */
    requestClose: isChanged ? askToLeave : close,
    askToDelete,
  }
}
