/** The buttons and rows that the settings' screens and sheets have in common. */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { type Resources, resourceRef } from '#/assets/resources'
import { gray10, gray50, gray90, LIGHT_COLORS } from '#/ui/colors'
import { Image } from '#/ui/image'
import { Switch } from '#/ui/inputs'
import { Touchable, type TouchableProps } from '#/ui/touchable'
import { Headline4, Paragraph1 } from '#/ui/typography'

interface ActionButtonProps extends Omit<TouchableProps, 'children'> {
  label: string
  kind?: keyof typeof kinds
}

const kinds = {
  main: { ground: LIGHT_COLORS.routineGreen40, text: LIGHT_COLORS.oliveGreen100 },
  destructive: { ground: LIGHT_COLORS.lightRed40, text: LIGHT_COLORS.white },
  plain: { ground: 'transparent', text: gray90 },
}

export function ActionButton({ label, kind = 'main', style, ...rest }: ActionButtonProps) {
  const { ground, text } = rest.disabled ? { ground: gray10, text: gray50 } : kinds[kind]
  return (
    <Touchable
      {...rest}
      style={[styles.button, { backgroundColor: ground }, kind === 'plain' && styles.plain, style]}
    >
      <Headline4 color={text} fontWeight={rest.disabled ? '500' : '700'} textAlign="center">
        {label}
      </Headline4>
    </Touchable>
  )
}

/** The last thing on a page or a sheet: its buttons, side by side above the system's own bar. */
export function ButtonBar({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets()
  return <View style={[styles.bar, { paddingBottom: bottom + 20 }]}>{children}</View>
}

interface SwitchRowProps {
  label: string
  color?: string
  /** Stands right behind the label. */
  hint?: ReactNode
  checked: boolean
  onChange(): void
}

export const SwitchRow = ({ label, color = gray90, hint, ...control }: SwitchRowProps) => (
  <View style={styles.switchRow}>
    <View style={styles.label}>
      <Paragraph1 color={color} style={styles.text}>
        {label}
      </Paragraph1>
      {hint}
    </View>
    <Switch aria-label={label} {...control} />
  </View>
)

interface MascotProps {
  picture: keyof Resources
  width: number
  height?: number
}

export const Mascot = ({ picture, width, height = width }: MascotProps) => (
  <Image
    source={resourceRef.current[picture]}
    contentFit="contain"
    style={{ width, height, alignSelf: 'center' }}
  />
)

const styles = StyleSheet.create({
  button: {
    flexGrow: 1,
    flexShrink: 1,
    minHeight: 56,
    justifyContent: 'center',
    padding: 12,
    borderRadius: 8,
  },
  plain: { flexGrow: 0, minWidth: 102, borderWidth: 1, borderColor: gray10 },
  bar: { flexDirection: 'row', gap: 8, paddingTop: 12, paddingHorizontal: 20 },
  switchRow: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { flexShrink: 1 },
})
