/*
 * Builds a bottom sheet of tappable rows: `ActionSheet` passes its props on to `BottomSheet`, and
 * each `SheetAction` among its children shows an icon and a label inside one `Touchable`.
 */
import type { ComponentProps, ComponentType } from 'react'
import { StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { BottomSheet } from './bottom-sheet'
import { gray90 } from './colors'
import type { IconProps } from './icons/icon'
import { Touchable } from './touchable'
import { Paragraph1 } from './typography'

/** A bottom sheet with a list of `SheetAction`s. */
export function ActionSheet(props: ComponentProps<typeof BottomSheet>) {
  const { bottom } = useSafeAreaInsets()
  // The order of the props matters. A caller's `swipeFrom` replaces "anywhere" because the spread
  // comes later, while the padding here replaces a caller's `style`. A bottom inset of 34 gives a
  // padding of 54.
  return <BottomSheet swipeFrom="anywhere" {...props} style={{ paddingBottom: bottom + 20 }} />
}

interface SheetActionProps {
  Icon: ComponentType<IconProps>
  label: string
  color?: string
  onPress(): void
}

export const SheetAction = ({ Icon, label, color = gray90, onPress }: SheetActionProps) => (
  <Touchable onPress={onPress} style={styles.action}>
    <Icon width={24} height={24} fillColor={color} />
    <Paragraph1 color={color} style={styles.label}>
      {label}
    </Paragraph1>
  </Touchable>
)

const styles = StyleSheet.create({
  action: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 20,
  },
  label: { flex: 1 },
})
