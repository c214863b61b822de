/*
 * Lists the settings and links of the user's own profile, as rows that lead to a screen, a web
 * page or a dialog. The language decides which help, terms and policy pages open and whether the
 * row for user comments appears; the platform and a flag in the store decide about two more rows.
 * Switching privacy is the one entry that uses the caller's run, by way of a confirmation.
 */
import { useAtomValue } from 'jotai'
import { View } from 'react-native'
import { getStoreLink, links } from '#/assets/links'
import { Language } from '#/domain/language'
import type { UserProfile } from '#/domain/people/user-profile'
import { isNewerVersion } from '#/domain/texts'
import { MenuRow, SwitchRow } from '#/features/settings/parts'
import { languageAtom } from '#/localization/atoms'
import { downloadAndUnzipTranslations } from '#/localization/downloaded-translations'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { device } from '#/platform/device'
import { openUrl } from '#/platform/links'
import { getLatestStoreVersion } from '#/platform/store-version'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'
import { navigateTo } from '#/services/navigation'
import { openInvitations } from '#/services/open-invitations'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { OutlineButton } from '#/ui/buttons'
import { oliveGreen100, routineGreen60 } from '#/ui/colors'
import { errorColor } from '#/ui/inputs/text-input'
import type { useBusy } from '#/ui/screen/use-busy'
import { useLoad } from '#/ui/screen/use-load'
import { Headline5 } from '#/ui/typography'
import { askToSwitchPrivacy } from './privacy'

/**
 * Languages that are not listed here get the English page through the fallback in ProfileMenu.
 */
const helpPages: Partial<Record<Language, string>> = {
  [Language.KO]: links.PRODUCT_FAQ_KO,
  [Language.JA]: links.PRODUCT_FAQ_JA,
  [Language.FR]: links.PRODUCT_FAQ_FR,
  [Language.DE]: links.PRODUCT_FAQ_DE,
  [Language.VI]: links.PRODUCT_FAQ_VI,
  [Language.ID]: links.PRODUCT_FAQ_ID,
}

/**
 * The page opens in the background, so the event records the press and not whether the page
 * opened. Without an event name nothing is tracked, as for the terms, the policy and the update
 * button.
 */
function openPage(url: string, eventName?: string): void {
  inBackground(openUrl(url), 'openUrl')
  if (eventName) trackEvent({ eventName })
}

/**
 * The delay of 10,000 ms equals the 10 seconds named in the text, so the two have to change
 * together. The text is written out in Korean and does not go through t.
 */
function downloadTranslations(): void {
  inBackground(downloadAndUnzipTranslations())
  notify({
    text: '다운로드 시작! 10초 후 토스트가 사라지면, 앱을 재실행해 주세요 😺',
    delay: 10_000,
  })
}

function VersionRow() {
  // Empty until a store version has been loaded, so the row can be drawn right away.
  const latest = useLoad('storeVersion', getLatestStoreVersion).value ?? ''
  // Holds either false or the button, so the || below falls back to the text for the latest
  // version when there is nothing newer.
  const update = isNewerVersion(latest, device.appVersion) && (
    <OutlineButton
      role="link"
      borderColor={routineGreen60}
      padding="6px 12px"
      onPress={() => openPage(getStoreLink())}
    >
      <Headline5 color={routineGreen60}>{t('PROFILE_INFORMATION_UPDATE_APP')}</Headline5>
    </OutlineButton>
  )
  return (
    <MenuRow
      label={`${t('PROFILE_INFORMATION_CURRENT_VERSION')} ${device.appVersion}`}
      value={update || t('PROFILE_INFORMATION_LATEST_VERSION')}
    />
  )
}

interface ProfileMenuProps {
  profile: UserProfile
  /** For requests that wait for the cloud. */
  run: ReturnType<typeof useBusy>['run']
}

export function ProfileMenu({ profile, run }: ProfileMenuProps) {
  const language = useAtomValue(languageAtom)
  const isKorean = language === Language.KO
  // Reveals the last row, which downloads translations.
  const mayDownloadTexts = useAppSelector(({ extra }) => extra.otaEasterEggEnable)
  const helpPage = helpPages[language] ?? links.PRODUCT_FAQ_EN
  // The terms and the policy are chosen between Korean and English, unlike the help page. With
  // German, for example, the help page is the German one but the terms are in English.
  const terms = isKorean ? links.TERMS_AND_CONDITIONS_LINK : links.EN_TERMS_AND_CONDITIONS_LINK
  const policy = isKorean ? links.PRIVACY_POLICY_LINK : links.EN_PRIVACY_POLICY_LINK
  // The switch does not flip by itself on a press: onChange opens the dialog, and checked follows
  // once profile.isPrivate has changed. Cancelling therefore leaves it as it was.
  return (
    <View>
      <SwitchRow
        label={t('PROFILE_INFORMATION_PRIVATE_ACCOUNT')}
        color={oliveGreen100}
        checked={profile.isPrivate}
        onChange={() => askToSwitchPrivacy(profile, run)}
      />
      <MenuRow
        label={t('PROFILE_SCREEN_ALARM_TAB_LABEL')}
        onPress={() => navigateTo(RouteName.Alarm)}
      />
      <MenuRow
        label={t('PROFILE_INFORMATION_ACCOUNT_MANAGEMENT')}
        onPress={() => navigateTo(RouteName.AccountManagement)}
      />
      <MenuRow
        label={t('PROFILE_INFORMATION_INVITE_FRIEND')}
        color={errorColor}
        onPress={() => openInvitations('mypage')}
      />
      <MenuRow
        label={t('PROFILE_INFORMATION_FAQ')}
        hasArrow={false}
        onPress={() => openPage(helpPage, EventNames.press_mypage_faq)}
      />
      {!device.isWeb && (
        <MenuRow
          label={t('PROFILE_INFORMATION_APP_REVIEW')}
          onPress={() => openPage(getStoreLink(), EventNames.press_mypage_link_app_review)}
        />
      )}
      {!isKorean && (
        <MenuRow
          label={t('PROFILE_INFORMATION_USER_COMMENTS')}
          onPress={() => navigateTo(RouteName.UserComments)}
        />
      )}
      <MenuRow
        label={t('PROFILE_INFORMATION_THEME')}
        onPress={() => navigateTo(RouteName.ChangeTheme)}
      />
      <MenuRow
        label={t('PROFILE_INFORMATION_LANGUAGE')}
        onPress={() => navigateTo(RouteName.ChangeLanguage)}
      />
      <VersionRow />
      <MenuRow label={t('PROFILE_INFORMATION_TERMS_OF_SERVICE')} onPress={() => openPage(terms)} />
      <MenuRow label={t('PROFILE_INFORMATION_PRIVACY_POLICY')} onPress={() => openPage(policy)} />
      {mayDownloadTexts && (
        <MenuRow label={t('OTA_TEST_KEY')} hasArrow={false} onPress={downloadTranslations} />
      )}
    </View>
  )
}
