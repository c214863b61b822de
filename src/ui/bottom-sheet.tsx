import { useState } from 'react'
import { Modal, StyleSheet } from 'react-native'
import { GestureHandlerRootView } from 'react-native-gesture-handler'
import { SheetLayer, type SheetProps } from './sheet-layer'

/**
 * Rises from the bottom edge over the whole window, and stays above the keyboard. It also covers
 * the queue's dialogs and toasts: a sheet that opens those, or other screens, is a `SheetPage`.
 */
export function BottomSheet(props: SheetProps & { isOpen: boolean }) {
  // The sheet stays mounted until it has slid out.
  const [isMounted, setIsMounted] = useState(props.isOpen)
  if (props.isOpen && !isMounted) setIsMounted(true)

  return (
    <Modal
      visible={isMounted}
      aria-label={props.title ?? props['aria-label']}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={props.onRequestClose}
    >
      <GestureHandlerRootView style={styles.root}>
        <SheetLayer {...props} onClosed={() => setIsMounted(false)} />
      </GestureHandlerRootView>
    </Modal>
  )
}

const styles = StyleSheet.create({ root: { flex: 1 } })
