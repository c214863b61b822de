/*
 * Lays out the information page of the user's own profile: a card, the menu, a support channel for
 * Korean and a bottom row. Guests get GuestCard in place of the personal card and the edit button,
 * and no sign-out. One useBusy serves the whole page: the privacy request of the menu and the
 * sign-out both go through its run, and BusyOverlay receives its state. Copying and opening the
 * support channel run in the background instead.
 */
import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import { links } from '#/assets/links'
import { Language } from '#/domain/language'
import type { UserProfile } from '#/domain/people/user-profile'
import { signOut } from '#/features/settings/account/sign-out'
import { PersonCard } from '#/features/social/person-card'
import { KakaoButton } from '#/features/social/wide-button'
import { useBadgeCounts } from '#/features/traffic-lights/streak/use-streak-counts'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { copyText } from '#/platform/clipboard'
import { device } from '#/platform/device'
import { installations } from '#/platform/installation'
import { openUrl } from '#/platform/links'
import { restartAtHome } from '#/platform/updates'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import type { AppStore } from '#/store/create-store'
import { useAppStore } from '#/store/hooks'
import { OutlineButton } from '#/ui/buttons'
import { gray5, gray10, gray20, gray70, gray80, white } from '#/ui/colors'
import { BusyOverlay } from '#/ui/screen/busy-overlay'
import { Page } from '#/ui/screen/page'
import { useBusy } from '#/ui/screen/use-busy'
import { useLoad } from '#/ui/screen/use-load'
import { Headline5, Paragraph2 } from '#/ui/typography'
import { GuestCard } from './guest-card'
import { ProfileMenu } from './profile-menu'
import { QuietButton } from './quiet-button'

/**
 * Records the press before signing out, while the user is still signed in. The restart depends on
 * the result of signOut: a falsy one leaves the app running as it is.
 */
async function signOutAndRestart(store: AppStore): Promise<void> {
  trackEvent({ eventName: EventNames.press_sign_out })
  if (await signOut(store)) await restartAtHome()
}

/** Copies the details that customer support asks for. */
async function copyAppInformation(installationId: string, userUid: string): Promise<void> {
  // On the web, 'web' replaces the system name. The copied text has four lines: the system with
  // its version, then the values that follow v, fii: and uid:.
  const system = `${device.isWeb ? 'web' : device.system} ${device.osVersion}`
  await copyText(
    [system, `v${device.appVersion}`, `fii:${installationId}`, `uid:${userUid}`].join('\n'),
  )
  // Reached only once copyText has resolved; if it rejects, the function ends at the await and no
  // toast claims a copy.
  notify({ icon: null, text: t('PROFILE_INFORMATION_COPY_DEVICE_INFO_TOAST_MESSAGE') })
}

/** The support channel is in Korean only. */
const ContactChannel = () => (
  <View style={styles.contact}>
    <Paragraph2 color={gray70} textAlign="center">
      궁금한 점이 있다면 언제든 문의해 주세요😊
    </Paragraph2>
    <KakaoButton
      role="link"
      label="Dayvantor 카카오톡 채널 문의하기"
      onPress={() => inBackground(openUrl(links.KAKAO_TALK_CHANNEL), 'openUrl')}
    />
  </View>
)

interface ProfileInformationProps {
  profile: UserProfile
  /**
   * Called for a press on a badge of the card. The parent does the switch, because it owns the
   * tabs.
   */
  navigateToBadgeTab(): void
}

export function ProfileInformation({ profile, navigateToBadgeTab }: ProfileInformationProps) {
  const store = useAppStore()
  const isKorean = useAtomValue(languageAtom) === Language.KO
  // Falls back to an empty string while there is no value, so the page can be drawn without
  // waiting for the id.
  const installationId = useLoad('installationId', () => installations.getId()).value ?? ''
  const { isBusy, run } = useBusy()
  const badgeCounts = useBadgeCounts()
  // The View around the sign-out button stays even when it is empty: with space-between, the copy
  // button would otherwise move to the left side for guests.
  return (
    <>
      <Page color={gray5} style={styles.page}>
        <View style={styles.card}>
          {profile.isAnonymous ? (
            <GuestCard />
          ) : (
            <>
              <PersonCard
                profile={profile}
                badgeCounts={badgeCounts}
                onPressBadge={navigateToBadgeTab}
              />
              <OutlineButton
                borderColor={gray20}
                padding="10px"
                onPress={() => navigateTo(RouteName.EditProfile)}
              >
                <Headline5 color={gray80}>
                  {t('PROFILE_INFORMATION_EDIT_PROFILE_BUTTON_LABEL')}
                </Headline5>
              </OutlineButton>
            </>
          )}
        </View>
        <ProfileMenu profile={profile} run={run} />
        <View style={styles.line} />
        {isKorean && <ContactChannel />}
        <View style={styles.bottom}>
          <View>
            {!profile.isAnonymous && (
              <QuietButton
                label={t('PROFILE_INFORMATION_LOGOUT')}
                onPress={() => void run(() => signOutAndRestart(store))}
              />
            )}
          </View>
          <QuietButton
            label={t('PROFILE_INFORMATION_COPY_DEVICE_INFO_BUTTON_LABEL')}
            onPress={() =>
              inBackground(copyAppInformation(installationId, profile.userUid), 'copyText')
            }
          />
        </View>
      </Page>
      <BusyOverlay isBusy={isBusy} />
    </>
  )
}

/**
 * The negative margins stretch the card and the line by 20 on both sides. The card's own padding
 * of 20 brings its content back in line with the rest of the page.
 */
const styles = StyleSheet.create({
  page: { gap: 12, paddingTop: 0 },
  card: { gap: 16, marginHorizontal: -20, padding: 20, backgroundColor: white },
  line: { height: 1, marginHorizontal: -20, backgroundColor: gray10 },
  contact: { gap: 12, paddingTop: 8 },
  bottom: { flexDirection: 'row', justifyContent: 'space-between', paddingTop: 8 },
})
