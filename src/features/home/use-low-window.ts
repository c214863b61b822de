import { useAtomValue } from 'jotai'
import { Platform } from 'react-native'
import { fullHeightAtom } from '#/ui/window-size'

/** In a lower window, the header would leave room for only one or two rows. */
const LOW = 600

/** Whether the browser window is so low that the whole screen scrolls instead of just the rows. */
export function useLowWindow(): boolean {
  const height = useAtomValue(fullHeightAtom)
  return Platform.OS === 'web' && height < LOW
}
