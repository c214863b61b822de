import { AccessibilityInfo, type HostInstance, Platform, TextInput } from 'react-native'
import type { FocusOptions } from './dialog-focus-types'

/** Milliseconds until a dialog has faded in: what cannot be seen gets no focus. */
const SHOWN = 200

/**
 * With this event Android's own drawers make a screen reader start anew, with the first thing that
 * can be reached. The package's types lack its name.
 */
const windowChange = 'windowStateChange' as 'focus'

export const isFocusHeld = (): boolean => false

export const onAnyKey = (_listener: () => void) => () => {}

/** Leads a screen reader into the dialog. Everything else the system does by itself. */
export function holdFocus(
  dialog: unknown,
  _onEscape: () => void,
  { isModal, returnTo }: FocusOptions = {},
): () => void {
  const view = dialog as HostInstance | null
  const event = isModal && Platform.OS === 'android' ? windowChange : 'focus'
  const timer = setTimeout(() => {
    const field: HostInstance | null = TextInput.State.currentlyFocusedInput()
    if (view && !(field && view.contains(field)))
      AccessibilityInfo.sendAccessibilityEvent(view, event)
  }, SHOWN)
  return () => {
    clearTimeout(timer)
    if (returnTo) AccessibilityInfo.sendAccessibilityEvent(returnTo as HostInstance, 'focus')
  }
}
