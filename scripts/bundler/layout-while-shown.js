/**
 * A browser takes all size from a screen that lies under another one. Phones leave it its layout, and
 * so nothing hears of it here: the pager would drop its other pages and place the shown one anew.
 */
import useElementLayout from 'react-native-web/dist/modules/useElementLayout'

const isShown = element => element.getClientRects().length > 0

export default (ref, onLayout) =>
  useElementLayout(ref, onLayout && (event => isShown(event.nativeEvent.target) && onLayout(event)))
