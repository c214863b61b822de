import { FullWindowOverlay } from 'react-native-screens'
import type { WindowOverlayProps } from './window-overlay-types'

/** iOS shows sheets above the whole root. This appears above those that are already open. */
export const WindowOverlay = ({ isModal, children }: WindowOverlayProps) => (
  <FullWindowOverlay unstable_accessibilityContainerViewIsModal={isModal}>
    {children}
  </FullWindowOverlay>
)
