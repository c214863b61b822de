import { atom, useAtomValue } from 'jotai'
import { StyleSheet } from 'react-native'
import Animated, { FadeIn } from 'react-native-reanimated'
import { opacityGray50 } from '#/ui/colors'
import { Pressable } from '#/ui/pressable'

/** Set while the add menu is open. */
export const addMenuAtom = atom<{ close(): void } | null>(null)

/** Dims the Home screen behind the open add menu. The tab bar is outside Home and dims itself. */
export function AddMenuVeil({ top = 0 }: { top?: number }) {
  const menu = useAtomValue(addMenuAtom)
  if (!menu) return null
  return (
    <Animated.View entering={FadeIn.duration(160)} style={[styles.veil, { top }]}>
      <Pressable aria-hidden tabIndex={-1} onPress={menu.close} style={styles.outside} />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  veil: { ...StyleSheet.absoluteFill, backgroundColor: opacityGray50 },
  outside: { flex: 1, cursor: 'auto' },
})
