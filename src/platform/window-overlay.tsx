/** Draws above the screens. Here what comes last in the root already does. */
import type { WindowOverlayProps } from './window-overlay-types'

export const WindowOverlay = ({ children }: WindowOverlayProps) => children
