/*
 * Gives the start-up modals their common parts: opening and closing by key, a frame of twinkles
 * and two button styles. A caller opens a dialog under a key and later dismisses it with the same
 * key, so the two calls must agree. The buttons only pass presses on; closing is left to the
 * caller's handler.
 */
import { LinearGradient } from 'expo-linear-gradient'
import type { ReactElement, ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { commonImages } from '#/assets/images'
import { dialog, dismissOwn, showModal } from '#/services/modality'
import type { RouteName } from '#/services/routes'
import { LIGHT_COLORS } from '#/ui/colors'
import { Image } from '#/ui/image'
import { Title16SemiBold, Title17Bold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'

/** Opens a modal that only its own buttons close. With a `route`, it waits for that screen. */
export const openStartUpModal = (
  key: string,
  body: ReactElement,
  route: RouteName | null = null,
): void => showModal(dialog(key, body, route))

export const closeStartUpModal = dismissOwn

/**
 * The icons differ in size, 34 by 43 and 38 by 45, and are centred on the height of the children
 * between them.
 */
export const Twinkles = ({ children }: { children: ReactNode }) => (
  <View style={styles.twinkles}>
    <Image source={commonImages.leftTwinkleIcon} style={styles.leftTwinkle} />
    {children}
    <Image source={commonImages.rightTwinkleIcon} style={styles.rightTwinkle} />
  </View>
)

interface ButtonProps {
  label: string
  onPress(): void
}

/** A double press counts once, so that it does not skip a page. */
export const BottomButton = ({ label, onPress }: ButtonProps) => (
  <Touchable countsOnce onPress={onPress} style={styles.bottom}>
    <Title16SemiBold color={LIGHT_COLORS.oliveGreen100} textAlign="center">
      {label}
    </Title16SemiBold>
  </Touchable>
)

/**
 * `children` follow the label inside the gradient, for instance an arrow icon.
 */
export const GradientButton = ({
  label,
  onPress,
  children,
}: ButtonProps & { children?: ReactNode }) => (
  <Touchable onPress={onPress} style={styles.pill}>
    <LinearGradient
      colors={[LIGHT_COLORS.lightGreen30, LIGHT_COLORS.routineGreen60]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={styles.gradient}
    >
      <Title17Bold color={LIGHT_COLORS.white}>{label}</Title17Bold>
      {children}
    </LinearGradient>
  </Touchable>
)

/**
 * `pill` clips the gradient to its round ends. `bottom` has no radius, so a card with rounded
 * corners has to clip it.
 */
const styles = StyleSheet.create({
  twinkles: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12 },
  leftTwinkle: { width: 34, height: 43 },
  rightTwinkle: { width: 38, height: 45 },
  bottom: { padding: 16, backgroundColor: LIGHT_COLORS.routineGreen40 },
  pill: { width: '100%', borderRadius: 30, overflow: 'hidden' },
  gradient: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingVertical: 14,
    paddingHorizontal: 16,
  },
})
