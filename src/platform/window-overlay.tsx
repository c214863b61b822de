/** Renders above all screens. Here, the last element in the root already does. */
import type { WindowOverlayProps } from './window-overlay-types'

export const WindowOverlay = ({ children }: WindowOverlayProps) => children
