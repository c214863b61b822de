import { FullWindowOverlay } from 'react-native-screens'
import type { WindowOverlayProps } from './window-overlay-types'

/** An iPhone presents sheets above the whole root, and this above those that were there before it. */
export const WindowOverlay = ({ isModal, children }: WindowOverlayProps) => (
  <FullWindowOverlay unstable_accessibilityContainerViewIsModal={isModal}>
    {children}
  </FullWindowOverlay>
)
