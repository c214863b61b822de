import { FullWindowOverlay } from 'react-native-screens'
import type { WindowOverlayProps } from './window-overlay-types'

/** Appears above all open sheets, which iOS shows above the whole root. */
export const WindowOverlay = ({ isModal, children }: WindowOverlayProps) => (
  <FullWindowOverlay unstable_accessibilityContainerViewIsModal={isModal}>
    {children}
  </FullWindowOverlay>
)
