import type { FocusOptions } from './dialog-focus-types'

export const isFocusHeld = (): boolean => false

export const holdFocus =
  (_dialog: unknown, _onEscape: () => void, _options?: FocusOptions) => () => {}
