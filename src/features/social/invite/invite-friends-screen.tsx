import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { links } from '#/assets/links'
import { resourceRef } from '#/assets/resources'
import { Language } from '#/domain/language'
import { mayNameInviter, type SharingWay } from '#/domain/people/invitation-link'
import { Mascot } from '#/features/settings/parts'
import { KakaoButton, WideButton } from '#/features/social/wide-button'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { gray5, gray10, gray60, gray70, gray90, LIGHT_COLORS, white } from '#/ui/colors'
import { LinkIcon } from '#/ui/icons/later'
import { Image } from '#/ui/image'
import { RichText } from '#/ui/rich-text'
import { linkTo } from '#/ui/text-link'
import { Touchable } from '#/ui/touchable'
import {
  Display1,
  Headline3,
  Headline4,
  Headline5,
  Paragraph2,
  Paragraph3,
  Text,
} from '#/ui/typography'
import { windowWidthAtom } from '#/ui/window-size'
import { shareInvitation } from './share-invitation'

const HERO_RATIO = 375 / 363

const WIDEST = 600

/** The slogan scales with the picture, so that it stays above the mascots. */
function Hero() {
  const width = Math.min(useAtomValue(windowWidthAtom), WIDEST)
  const slogan = { margin: width * 0.055, fontSize: width * 0.085, lineHeight: width * 0.1 }
  return (
    <View style={[styles.hero, styles.behind]}>
      <Image
        source={resourceRef.current.inviteFriendsMainImage}
        contentFit="cover"
        style={StyleSheet.absoluteFill}
      />
      <Display1 role="heading" allowFontScaling={false} color={LIGHT_COLORS.white} style={slogan}>
        <RichText
          text={t('INVITE_FRIENDS_SCREEN_INVITE_MAIN_IMAGE_TITLE')}
          tags={{
            color: part => (
              <Text fontWeight="bold" style={styles.yellow}>
                {part}
              </Text>
            ),
          }}
        />
      </Display1>
    </View>
  )
}

const ChannelLine = () => (
  <Paragraph3 color={gray70}>
    <RichText
      text={t('INVITE_FRIENDS_SCREEN_DISCLAIMER_5')}
      tags={{
        underline: part => (
          <Text {...linkTo(links.KAKAO_TALK_CHANNEL)} style={styles.underlined}>
            {part}
          </Text>
        ),
      }}
    />
  </Paragraph3>
)

export default function InviteFriendsScreen() {
  const { bottom } = useSafeAreaInsets()
  const profile = useAppSelector(({ user }) => user.profile)
  const isKorean = useAtomValue(languageAtom) === Language.KO
  const [openedAt] = useState(() => new Date())
  if (!profile) return null

  const share = (via: SharingWay) => () => void shareInvitation(profile, via)
  const nameInviter = () =>
    profile.isAnonymous
      ? navigateTo(RouteName.SignIn, { from: 'invite friends' })
      : navigateTo(RouteName.ReferralCodeForm)
  const kakao = isKorean && (
    <KakaoButton
      label={t('INVITE_FRIENDS_SCREEN_KAKAOTALK_SHARE_BUTTON')}
      onPress={share('kakao-talk')}
    />
  )
  const x = (
    <WideButton
      role="link"
      label={t('INVITE_FRIENDS_SCREEN_TWITTER_SHARE_BUTTON')}
      icon={<Mascot picture="xLogo" width={18} />}
      ground="#000000"
      color={LIGHT_COLORS.white}
      onPress={share('twitter')}
    />
  )

  return (
    <View style={styles.screen}>
      <Hero />
      <ScrollView contentContainerStyle={styles.contents}>
        <View style={styles.hero} />
        <View style={[styles.block, { backgroundColor: white }]}>
          <Mascot picture="loveLetterIcon" width={56} />
          <Headline3 color={gray90} textAlign="center">
            {t('INVITE_FRIENDS_SCREEN_HEADLINE')}
          </Headline3>
          <Paragraph2 color={gray70} textAlign="center">
            {t('INVITE_FRIENDS_SCREEN_DESCRIPTION')}
          </Paragraph2>
          {kakao || x}
        </View>
        <View style={[styles.block, { backgroundColor: gray5 }]}>
          <Headline4 color={gray90} textAlign="center">
            {t('INVITE_FRIENDS_SCREEN_INVITE_CODE')}
          </Headline4>
          {kakao && x}
          <WideButton
            label={t('INVITE_FRIENDS_SCREEN_COPY_LINK_BUTTON')}
            icon={<LinkIcon width={20} height={20} fillColor={LIGHT_COLORS.oliveGreen100} />}
            ground={LIGHT_COLORS.routineGreen40}
            color={LIGHT_COLORS.oliveGreen100}
            onPress={share('copy-link')}
          />
          <Paragraph3 color={gray60} textAlign="center">
            {t('INVITE_FRIENDS_SCREEN_SIGNUP_INFO')}
          </Paragraph3>
        </View>
        <View style={[styles.block, styles.closing, { paddingBottom: bottom + 28 }]}>
          <Headline5 color={gray70}>{t('INVITE_FRIENDS_SCREEN_DISCLAIMER_TITLE')}</Headline5>
          <Paragraph3 color={gray70}>{t('INVITE_FRIENDS_SCREEN_DISCLAIMER_1')}</Paragraph3>
          {isKorean && <ChannelLine />}
          {mayNameInviter(profile, openedAt) && (
            <Touchable hitSlop={10} onPress={nameInviter} style={styles.referral}>
              <Paragraph3 color={gray70} style={styles.underlined}>
                {t('INVITE_FRIENDS_SCREEN_REFERRAL_CODE')}
              </Paragraph3>
            </Touchable>
          )}
        </View>
      </ScrollView>
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, width: '100%', maxWidth: WIDEST, alignSelf: 'center', overflow: 'hidden' },
  contents: { flexGrow: 1 },
  hero: { width: '100%', aspectRatio: HERO_RATIO },
  behind: { position: 'absolute' },
  yellow: { color: '#FFEA2F' },
  block: { gap: 12, paddingVertical: 28, paddingHorizontal: 20 },
  closing: { flexGrow: 1, gap: 8, backgroundColor: gray10 },
  referral: { alignSelf: 'flex-end', marginTop: 8 },
  underlined: { textDecorationLine: 'underline' },
})
