/*
 * Lays a panel over the bottom edge of its container, with a fixed header and a scrolling text
 * below it. It keeps no state: the caller supplies the texts and the height limit, and removes the
 * panel when `onRequestClose` runs.
 */
import type { ReactNode, Ref } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { resourceRef } from '#/assets/resources'
import { elevation3, gray10, gray70, gray80, isLightTheme, white } from './colors'
import { Image } from './image'
import { DialogCloseButton } from './modals'
import { Headline4, Paragraph2 } from './typography'

interface MemoPanelProps {
  /** For moving the keyboard focus to the panel. */
  ref: Ref<View>
  /**
   * Cut off after two lines in the header, but also used in full as the region's name for screen
   * readers.
   */
  title: string
  /**
   * Shown under the title, so it stays in place while the memo scrolls.
   */
  children?: ReactNode
  memo: string
  /** Longer memos scroll. */
  maxHeight: number
  onRequestClose(): void
}

/** Shows a memo at the bottom of the screen. The screen above it stays usable. */
export function MemoPanel({
  ref,
  title,
  children,
  memo,
  maxHeight,
  onRequestClose,
}: MemoPanelProps) {
  const { bottom } = useSafeAreaInsets()
  // Read while rendering, not on import, so the panel uses the pictures that `resourceRef` holds
  // by then.
  const { longMemoIcon, longMemoIconDark } = resourceRef.current
  // The `tabIndex` of -1 lets code focus the panel through `ref` without adding a tab stop. The
  // scroll view's 0 does add one, so that a long memo can be scrolled by keyboard.
  return (
    <View
      ref={ref}
      tabIndex={-1}
      role="region"
      aria-label={title}
      aria-live="polite"
      style={[styles.panel, { paddingBottom: bottom }]}
    >
      <View style={styles.header}>
        <Image source={isLightTheme ? longMemoIcon : longMemoIconDark} style={styles.icon} />
        <View style={styles.title}>
          <Headline4 color={gray70} numberOfLines={2}>
            {title}
          </Headline4>
          {children}
        </View>
        <DialogCloseButton size={30} onPress={onRequestClose} />
      </View>
      <ScrollView tabIndex={0} style={{ maxHeight }}>
        <Paragraph2 selectable color={gray80} style={styles.text}>
          {memo}
        </Paragraph2>
      </ScrollView>
    </View>
  )
}

/**
 * The outline of width 0 hides the browser's focus ring when the panel itself gets the focus.
 */
const styles = StyleSheet.create({
  panel: {
    ...elevation3,
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    backgroundColor: white,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  header: {
    flexDirection: 'row',
    gap: 10,
    paddingVertical: 12,
    paddingLeft: 16,
    paddingRight: 52,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: gray10,
  },
  icon: { width: 36, height: 27 },
  title: { flex: 1, justifyContent: 'center', gap: 6 },
  text: { minHeight: 80, paddingVertical: 16, paddingHorizontal: 20 },
})
