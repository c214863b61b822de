import { type ImageSourcePropType, StyleSheet } from 'react-native'
import { commonImages } from '#/assets/images'
import type { SignInButton } from '#/domain/people/sign-in-buttons'
import { type TranslationKey, t } from '#/localization/translation'
import { gray20, isLightTheme, LIGHT_COLORS, ownColors } from '#/ui/colors'
import { KakaoLoginIcon } from '#/ui/icons/later'
import { Image } from '#/ui/image'
import { Title16SemiBold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'

interface Look {
  label: TranslationKey
  /** Kakao's logo is an icon component instead. */
  mark?: ImageSourcePropType
  background: string
  color: string
  hasBorder?: boolean
}

/** The providers' brand colours are the same in both themes. */
const looks: Record<SignInButton, Look> = {
  google: {
    label: 'SIGN_IN_WITH_GOOGLE_SCREEN_LOGIN_WITH_GOOGLE',
    mark: commonImages.GoogleIcon,
    background: LIGHT_COLORS.white,
    color: LIGHT_COLORS.gray100,
    hasBorder: true,
  },
  apple: {
    label: 'SIGN_IN_WITH_APPLE_SCREEN_START_WITH_APPLE',
    mark: commonImages.AppleIcon,
    background: '#000000',
    color: LIGHT_COLORS.white,
    hasBorder: !isLightTheme,
  },
  facebook: {
    label: 'SIGN_IN_WITH_FACEBOOK_SCREEN_LOGIN_WITH_FACEBOOK',
    mark: commonImages.FacebookIcon,
    background: LIGHT_COLORS.lightBlue30,
    color: LIGHT_COLORS.gray5,
  },
  kakao: {
    label: 'SIGN_IN_WITH_KAKAO_SCREEN_LOGIN_WITH_KAKAO',
    background: '#fee500',
    color: LIGHT_COLORS.gray100,
  },
  line: {
    label: 'SIGN_IN_WITH_LINE_SCREEN_LOGIN_WITH_LINE',
    mark: commonImages.lineIcon,
    background: '#00c402',
    color: LIGHT_COLORS.gray5,
  },
  email: {
    label: 'SIGN_IN_SCREEN_START_WITH_EMAIL',
    mark: commonImages.MailIcon,
    background: LIGHT_COLORS.gray10,
    color: LIGHT_COLORS.gray100,
  },
}

export function WayButton({ way, onPress }: { way: SignInButton; onPress(): void }) {
  const { label, mark, background, color, hasBorder } = looks[way]
  return (
    <Touchable
      onPress={onPress}
      style={[
        styles.button,
        { backgroundColor: background, borderColor: hasBorder ? gray20 : background },
      ]}
    >
      {mark ? (
        <Image source={mark} contentFit="contain" style={styles.mark} />
      ) : (
        <KakaoLoginIcon width={20} height={20} fillColor={color} />
      )}
      <Title16SemiBold color={color} style={styles.label}>
        {t(label)}
      </Title16SemiBold>
    </Touchable>
  )
}

const styles = StyleSheet.create({
  button: {
    ...ownColors,
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 12,
  },
  mark: { width: 20, height: 20 },
  label: { flexShrink: 1 },
})
