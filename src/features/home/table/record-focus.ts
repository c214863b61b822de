import { useIsFocused } from '@react-navigation/native'
import { type RefObject, useEffect, useEffectEvent } from 'react'
import type { View } from 'react-native'
import { holdFocus } from '#/platform/dialog-focus'
import { useAndroidBackButtonHandler } from '#/ui/modals'

export const OPTION_BAR_ID = 'record-options'

let pressedCell: View | null = null

/** The record cell that has opened a bar gets the focus back from it. */
export function rememberRecordCell(cell: View | null): void {
  pressedCell = cell
}

/** Gives the option bar or the memo bar the keyboard and the back button, while Home shows. */
export function useRecordBarFocus(
  bar: RefObject<View | null>,
  onRequestClose: () => void,
  besideId?: string,
): void {
  const isFocused = useIsFocused()
  const requestClose = useEffectEvent(onRequestClose)
  useEffect(() => {
    if (isFocused)
      return holdFocus(bar.current, () => requestClose(), { besideId, returnTo: pressedCell })
  }, [bar, besideId, isFocused])
  useAndroidBackButtonHandler(() => {
    if (isFocused) onRequestClose()
    return isFocused
  })
}
