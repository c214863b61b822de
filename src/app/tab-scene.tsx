import { useIsFocused, useNavigationState, useRoute } from '@react-navigation/native'
import type { ReactNode } from 'react'
import { Platform, StyleSheet, View, type ViewStyle } from 'react-native'
import { setInert } from '#/platform/inert'

/** Prevents a browser from styling and painting the hidden tabs at each change. */
const skipped = Platform.OS === 'web' && ({ contentVisibility: 'hidden' } as ViewStyle)

/** In a browser, the hidden tabs must be inert, because the Tab key would otherwise reach them. */
export function TabScene({ children }: { children: ReactNode }) {
  const isFocused = useIsFocused()
  // Under a sheet, the selected tab is still visible but not focused.
  const { key } = useRoute()
  const isSelected = useNavigationState(({ routes, index }) => routes[index]?.key === key)
  return (
    <View ref={view => setInert(view, !isFocused)} style={[styles.scene, !isSelected && skipped]}>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({ scene: { flex: 1 } })
