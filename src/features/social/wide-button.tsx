/*
 * Draws a wide button in colours that the caller supplies, and derives the Kakao button from it by
 * fixing the icon and both colours. The shared style sets a minimum height rather than a fixed
 * one, so a long label can wrap and make the button taller.
 */
import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'
import { LIGHT_COLORS, ownColors } from '#/ui/colors'
import { KakaoIcon } from '#/ui/icons/later'
import { Touchable } from '#/ui/touchable'
import { Headline4 } from '#/ui/typography'

interface WideButtonProps {
  /** Use "link" if the button leaves the app. */
  role?: 'button' | 'link'
  label: string
  icon?: ReactNode
  ground: string
  color: string
  onPress(): void
}

/** A full-width button in a service's brand colours, which are the same in both themes. */
export const WideButton = ({
  role = 'button',
  label,
  icon,
  ground,
  color,
  onPress,
}: WideButtonProps) => (
  <Touchable role={role} onPress={onPress} style={[styles.button, { backgroundColor: ground }]}>
    {icon}
    <Headline4 color={color} textAlign="center" style={styles.label}>
      {label}
    </Headline4>
  </Touchable>
)

/**
 * The props are spread first, so the icon and colours after them win. Callers can set only the
 * role, label and press handler.
 */
export const KakaoButton = (props: Pick<WideButtonProps, 'role' | 'label' | 'onPress'>) => (
  <WideButton
    {...props}
    icon={<KakaoIcon width={20} height={20} fillColor={LIGHT_COLORS.black} />}
    ground="#FEE500"
    color={LIGHT_COLORS.black}
  />
)

const styles = StyleSheet.create({
  button: {
    ...ownColors,
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 12,
    borderRadius: 8,
  },
  label: { flexShrink: 1 },
})
