import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import { holdFocus } from '#/platform/dialog-focus'
import { SheetLayer, type SheetProps } from '#/ui/sheet-layer'

/** A sheet for a route that app/headers.tsx presents as an overlay. Dialogs open above it. */
export function SheetPage(props: SheetProps) {
  const page = useRef<View>(null)
  const isFocused = useIsFocused()
  const requestClose = useEffectEvent(props.onRequestClose)
  useEffect(() => {
    if (isFocused) return holdFocus(page.current, () => requestClose(), { isModal: true })
  }, [isFocused])

  return (
    <View
      ref={page}
      role="dialog"
      aria-modal
      aria-label={props.title ?? props['aria-label']}
      tabIndex={-1}
      style={styles.page}
    >
      <SheetLayer swipeFrom="top" {...props} isOpen />
    </View>
  )
}

const styles = StyleSheet.create({ page: { flex: 1, outlineStyle: 'solid', outlineWidth: 0 } })
