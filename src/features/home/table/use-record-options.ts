import { atom, useAtomValue } from 'jotai'
import { useRef, useState } from 'react'
import type { View } from 'react-native'
import { MemoType } from '#/domain/enums'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import { isDisabledStatus } from '#/domain/home-table/record-cell'
import type { AppDispatch, AppStore } from '#/store/create-store'
import { useAppDispatch } from '#/store/hooks'
import {
  getHomeMemoState,
  itemRecordDismissed,
  itemRecordSelected,
  recordMemoDismissed,
  recordMemoSelected,
} from '#/store/slices/home'
import { type Measures, routineSuccessTutorialMeasuresUpdated } from '#/store/slices/onboarding'
import { measure } from './measure'

/** Runs at every tap, so it dispatches only if something is open. */
export function closeRecordOptions({ dispatch, getState }: AppStore): void {
  const { selectedInfo, homeMemo } = getState().home
  if (selectedInfo) dispatch(itemRecordDismissed())
  if (homeMemo) dispatch(recordMemoDismissed())
}

/** Opens the memo form for writing and closes the option bar. */
export function editMemo(dispatch: AppDispatch, info: HomeTableItemInfo, type: MemoType): void {
  dispatch(recordMemoSelected(getHomeMemoState({ info, type, autoFocus: true, readOnly: false })))
  dispatch(itemRecordDismissed())
}

/** Where on the screen the open memo begins. */
export const memoTopAtom = atom(Number.POSITIVE_INFINITY)

/** How far the option bar extends above its record cell. */
const RISE = 20
const BAR_HEIGHT = 56

/** The state of the floating option bar, which `HomeTableFrame` draws. */
export function useRecordOptions() {
  const dispatch = useAppDispatch()
  const listTop = useRef<View>(null)
  const viewport = useRef<View>(null)
  const [room, setRoom] = useState({ list: 0, highest: 0, lowest: 0, wanted: 0 })
  const lowest = Math.min(room.lowest, useAtomValue(memoTopAtom)) - BAR_HEIGHT
  // Keeps the bar within the visible part of the list, and above the memo.
  const top = Math.max(room.highest, Math.min(lowest, room.wanted)) - room.list

  /** Opens the option bar after a long press. Returns false if the row has no options. */
  const openRecordOptions = async (
    info: HomeTableItemInfo,
    isCensored: boolean,
    recordCell: Measures | null,
  ): Promise<boolean> => {
    if (isCensored || isDisabledStatus(info.status)) return false
    const [list, visible] = await Promise.all([measure(listTop.current), measure(viewport.current)])
    dispatch(routineSuccessTutorialMeasuresUpdated(recordCell))
    if (list && visible && recordCell)
      setRoom({
        list: list.pageY,
        highest: visible.pageY,
        lowest: visible.pageY + visible.height,
        wanted: recordCell.pageY - RISE,
      })
    dispatch(itemRecordSelected(info))
    dispatch(
      info.longMemo
        ? recordMemoSelected(
            getHomeMemoState({ info, type: MemoType.Long, autoFocus: false, readOnly: false }),
          )
        : recordMemoDismissed(),
    )
    return true
  }

  return { place: { listTop, viewport, top }, openRecordOptions }
}
