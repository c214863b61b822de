/*
 * Draws large labelled buttons and the bar that lines them up. `ActionButton` takes its two
 * colours from `kinds`, or greys when it is disabled, and hands its other props to `Touchable`. In
 * a `ButtonBar` the filled kinds grow into the free width, while a plain one does not.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { gray10, gray50, gray90, LIGHT_COLORS } from '#/ui/colors'
import { Touchable, type TouchableProps } from '#/ui/touchable'
import { Headline4 } from '#/ui/typography'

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
  // Being disabled wins over the kind: a disabled destructive button is gray10 with gray50 text.
  // The kind still decides the shape, so a disabled plain button keeps its border.
  const { ground, text } = rest.disabled ? { ground: gray10, text: gray50 } : kinds[kind]
  // The caller's `style` comes last and can override the ground as well as the plain shape.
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

/** The buttons at the end of a page or sheet, side by side above the system's navigation bar. */
export function ButtonBar({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets()
  // The inset is added to the 20, so the buttons keep that distance even where the inset is 0.
  return <View style={[styles.bar, { paddingBottom: bottom + 20 }]}>{children}</View>
}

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
})
