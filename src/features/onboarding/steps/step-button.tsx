/*
 * Provides the bottom area of the onboarding steps: a footer that respects the safe area, and the
 * two buttons that go in it. StepButton is the usual one and can look disabled while still
 * reacting; MascotButton shares its shape but has fixed colours.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { gray10, gray40, LIGHT_COLORS, routineGreen60 } from '#/ui/colors'
import { Title16SemiBold, Title17Bold } from '#/ui/text-presets'
import { Touchable, type TouchableProps } from '#/ui/touchable'

/**
 * Uses the larger of the inset and 20, not their sum: an inset of 34 gives 34, and an inset of 0
 * gives 20.
 */
export function StepFooter({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets()
  return <View style={[styles.footer, { paddingBottom: Math.max(bottom, 20) }]}>{children}</View>
}

interface StepButtonProps extends Pick<TouchableProps, 'onPress' | 'disabled' | 'style'> {
  label: string
  /** Shown at the right edge, such as "2/3". */
  counter?: string
  /** Looks disabled, but a press explains what is missing. */
  isWaiting?: boolean
}

/**
 * `isWaiting` is taken out here and changes only the colours, so presses still reach `onPress`.
 * `disabled` stays in `rest` and goes on to the Touchable. The caller's `style` comes last and can
 * override the background.
 */
export function StepButton({ label, counter, isWaiting, style, ...rest }: StepButtonProps) {
  const isGrey = isWaiting || rest.disabled
  const color = isGrey ? gray40 : LIGHT_COLORS.white
  return (
    <Touchable
      {...rest}
      activeOpacity={0.8}
      style={[styles.button, { backgroundColor: isGrey ? gray10 : routineGreen60 }, style]}
    >
      <Title17Bold color={color} textAlign="center" style={!!counter && styles.besideCounter}>
        {label}
      </Title17Bold>
      {!!counter && (
        <Title16SemiBold color={color} style={styles.counter}>
          {counter}
        </Title16SemiBold>
      )}
    </Touchable>
  )
}

/** The brighter button of the mascot's pages, the same in both themes. */
export const MascotButton = ({ label, onPress }: Pick<StepButtonProps, 'label' | 'onPress'>) => (
  <Touchable onPress={onPress} activeOpacity={0.8} style={[styles.button, styles.bright]}>
    <Title17Bold color={LIGHT_COLORS.oliveGreen100} textAlign="center">
      {label}
    </Title17Bold>
  </Touchable>
)

/**
 * The counter is positioned absolutely and takes no space, so `besideCounter` keeps the label off
 * it. The margin is on both sides to keep the label centred. `minHeight` lets a button grow when
 * its label wraps.
 */
const styles = StyleSheet.create({
  footer: {
    width: '100%',
    maxWidth: 600,
    alignSelf: 'center',
    paddingTop: 8,
    paddingHorizontal: 20,
  },
  button: {
    minHeight: 58,
    justifyContent: 'center',
    paddingVertical: 8,
    paddingHorizontal: 20,
    borderRadius: 100,
  },
  besideCounter: { marginHorizontal: 36 },
  counter: { position: 'absolute', right: 24 },
  bright: { borderRadius: 8, backgroundColor: LIGHT_COLORS.routineGreen40 },
})
