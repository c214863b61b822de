import { useIsFocused } from '@react-navigation/native'
import { type RefObject, useEffect, useEffectEvent } from 'react'
import type { View } from 'react-native'
import { holdFocus } from '#/platform/dialog-focus'
import { useAndroidBackButtonHandler } from '#/ui/modals'

export const OPTION_BAR_ID = 'record-options'

let pressedCell: View | null = null

/** Remembers which record cell opened a bar, so that it gets the focus back afterwards. */
export function rememberRecordCell(cell: View | null): void {
  pressedCell = cell
}

/** Moves the focus into the option bar or memo bar, and closes the bar with the back button. */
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
