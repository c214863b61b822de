import { AccessibilityInfo, type HostInstance, Platform, TextInput } from 'react-native'
import type { FocusOptions } from './dialog-focus-types'

/** Milliseconds until a dialog has faded in: what cannot be seen gets no focus. */
const SHOWN = 200

/**
 * Android's own drawers say by this event that something lies over the window; the focus follows.
 * The package's types lack its name.
 */
const opened = Platform.OS === 'android' ? ('windowStateChange' as 'focus') : 'focus'

export const isFocusHeld = (): boolean => false

export const onAnyKey = (_listener: () => void) => () => {}

/** Leads a screen reader into the dialog. Everything else the system does by itself. */
export function holdFocus(
  dialog: unknown,
  _onEscape: () => void,
  { returnTo }: FocusOptions = {},
): () => void {
  const view = dialog as HostInstance | null
  const timer = setTimeout(() => {
    const field: HostInstance | null = TextInput.State.currentlyFocusedInput()
    if (view && !(field && view.contains(field)))
      AccessibilityInfo.sendAccessibilityEvent(view, opened)
  }, SHOWN)
  return () => {
    clearTimeout(timer)
    if (returnTo) AccessibilityInfo.sendAccessibilityEvent(returnTo as HostInstance, 'focus')
  }
}
