import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { links } from '#/assets/links'
import { Language } from '#/domain/language'
import type { SignInButton } from '#/domain/people/sign-in-buttons'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { openUrl } from '#/platform/links'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { BottomSheet } from '#/ui/bottom-sheet'
import { gray20, gray80 } from '#/ui/colors'
import { KakaoIcon } from '#/ui/icons/later'
import { Body14Regular } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { WayButton } from './way-button'

interface OtherWaysSheetProps {
  isOpen: boolean
  ways: SignInButton[]
  onChoose(way: SignInButton): void
  onClose(): void
}

function openSupport(): void {
  inBackground(openUrl(links.KAKAO_TALK_CHANNEL))
  trackEvent({ eventName: EventNames.Funnel_Press_SupportButton })
}

/** The support channel is only offered in Korean. */
export const SupportButton = () =>
  useAtomValue(languageAtom) === Language.KO && (
    <Touchable role="link" onPress={openSupport} style={styles.support}>
      <KakaoIcon width={20} height={20} fillColor={gray80} />
      <Body14Regular color={gray80}>{t('SIGN_IN_SCREEN_KAKAO_CHANNEL_INQUIRY')}</Body14Regular>
    </Touchable>
  )

export function OtherWaysSheet({ isOpen, ways, onChoose, onClose }: OtherWaysSheetProps) {
  const { bottom } = useSafeAreaInsets()
  return (
    <BottomSheet
      isOpen={isOpen}
      title={t('SIGN_IN_SCREEN_ANOTHER_METHOD_LOGIN')}
      swipeFrom="anywhere"
      onRequestClose={onClose}
    >
      <View style={[styles.sheet, { paddingBottom: bottom + 24 }]}>
        {ways.map(way => (
          <WayButton key={way} way={way} onPress={() => onChoose(way)} />
        ))}
        <SupportButton />
      </View>
    </BottomSheet>
  )
}

const styles = StyleSheet.create({
  sheet: { gap: 8, paddingTop: 8, paddingHorizontal: 20 },
  support: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: 6,
    marginTop: 12,
    paddingHorizontal: 18,
    borderWidth: 1,
    borderRadius: 22,
    borderColor: gray20,
  },
})
