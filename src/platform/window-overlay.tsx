/** Renders its children above all screens. Only iOS needs more than the last place in the root. */
import type { WindowOverlayProps } from './window-overlay-types'

export const WindowOverlay = ({ children }: WindowOverlayProps) => children
