/**
 * In a browser, a screen hidden by another one gets size zero; on devices it keeps its layout. This
 * ignores the layout of hidden elements, or the pager would drop its other pages.
 */
import useElementLayout from 'react-native-web/dist/modules/useElementLayout'

const isShown = element => element.getClientRects().length > 0

export default (ref, onLayout) =>
  useElementLayout(ref, onLayout && (event => isShown(event.nativeEvent.target) && onLayout(event)))
