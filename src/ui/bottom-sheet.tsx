import { type RefObject, useState } from 'react'
import { Modal, Platform, StyleSheet, type TextInput } from 'react-native'
import { GestureHandlerRootView } from 'react-native-gesture-handler'
import { SheetLayer, type SheetProps } from './sheet-layer'

interface BottomSheetProps extends SheetProps {
  isOpen: boolean
  /** The text field to focus after opening. With `autoFocus`, Android would show no keyboard. */
  field?: RefObject<TextInput | null>
  /** Runs when the sheet is gone, except on Android. Only then can an iPhone open another one. */
  onDismiss?(): void
}

/** Milliseconds until a new Android window can show the keyboard. */
const WINDOW_READY = 100

/**
 * Slides up from the bottom edge, over the whole window, and stays above the keyboard. It covers
 * even the queue's dialogs and toasts. If a sheet opens dialogs, toasts or other screens, use a
 * `SheetPage` instead.
 */
export function BottomSheet({ field, onDismiss, ...props }: BottomSheetProps) {
  // The sheet stays mounted until it has slid out.
  const [isMounted, setIsMounted] = useState(props.isOpen)
  if (props.isOpen && !isMounted) setIsMounted(true)

  const focusField = () => field?.current?.focus()

  return (
    <Modal
      visible={isMounted}
      aria-label={props.title ?? props['aria-label']}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={props.onRequestClose}
      onDismiss={onDismiss}
      onShow={() => {
        if (Platform.OS === 'android') setTimeout(focusField, WINDOW_READY)
        else focusField()
      }}
    >
      {/* Browsers focus the first focusable view, which must not be the close button. */}
      <GestureHandlerRootView tabIndex={-1} style={styles.root}>
        <SheetLayer {...props} onClosed={() => setIsMounted(false)} />
      </GestureHandlerRootView>
    </Modal>
  )
}

const styles = StyleSheet.create({ root: { flex: 1, outlineStyle: 'solid', outlineWidth: 0 } })
