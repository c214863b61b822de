import { useIsFocused, useNavigationState, useRoute } from '@react-navigation/native'
import type { ReactNode } from 'react'
import { Platform, StyleSheet, View, type ViewStyle } from 'react-native'
import { setInert } from '#/platform/inert'

/** Or a browser would style and paint every tab under the selected one at each change. */
const skipped = Platform.OS === 'web' && ({ contentVisibility: 'hidden' } as ViewStyle)

/** In a browser the other tabs lie under the selected one, where the Tab key would still find them. */
export function TabScene({ children }: { children: ReactNode }) {
  const isFocused = useIsFocused()
  // Under a sheet the selected tab has lost the focus, but is still seen.
  const { key } = useRoute()
  const isSelected = useNavigationState(({ routes, index }) => routes[index]?.key === key)
  return (
    <View ref={view => setInert(view, !isFocused)} style={[styles.scene, !isSelected && skipped]}>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({ scene: { flex: 1 } })
