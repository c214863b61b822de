import { AccessibilityInfo, type HostInstance, Platform, TextInput } from 'react-native'
import type { FocusOptions } from './dialog-focus-types'

/** Milliseconds until a dialog has faded in. Invisible views cannot get the focus. */
const SHOWN = 200

/**
 * The event that Android's own drawers send. It makes screen readers start again at the first
 * reachable element. The package's types lack this name.
 */
const windowChange = 'windowStateChange' as 'focus'

export const isFocusHeld = (): boolean => false

export const onAnyKey = (_listener: () => void) => () => {}

/** Moves screen readers into the dialog. The system does everything else. */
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
