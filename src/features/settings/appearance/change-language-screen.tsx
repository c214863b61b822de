/*
 * Lets the person choose the app's language and applies the choice after a confirmation. A tap on
 * a row changes only local state. The submit button opens the confirmation, which leads to
 * switchTo and, except on Android, to a restart. A single table supplies the order of the rows,
 * their names and their translation keys.
 */
import { useState } from 'react'
import { Platform, View } from 'react-native'
import { Language } from '#/domain/language'
import { chooseLanguage } from '#/localization/language-choice'
import { getCurrentLanguage, t } from '#/localization/translation'
import { restartAtHome } from '#/platform/updates'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { notifyNetworkFailure } from '#/services/network-failure'
import { gray80 } from '#/ui/colors'
import { confirm } from '#/ui/modals'
import { Title15Bold } from '#/ui/text-presets'
import { Paragraph3 } from '#/ui/typography'
import { ChoicePage } from './choice-page'

/** Each language's own name and the suffix of its translation key, in display order. */
const languages = {
  [Language.ID]: ['Bahasa Indonesia', 'ID'],
  [Language.MS]: ['Bahasa Melayu', 'MS'],
  [Language.DA]: ['Dansk', 'DA'],
  [Language.DE]: ['Deutsch', 'DE'],
  [Language.EN]: ['English', 'EN'],
  [Language.ES]: ['Español', 'ES'],
  [Language.FR]: ['Français', 'FR'],
  [Language.IT]: ['Italiano', 'IT'],
  [Language.NL]: ['Nederlands', 'NL'],
  [Language.NB]: ['Norsk (Bokmål)', 'NB'],
  [Language.PL]: ['Polski', 'PL'],
  [Language.PT]: ['Português', 'PT'],
  [Language.SV]: ['Svenska', 'SV'],
  [Language.VI]: ['Tiếng Việt', 'VI'],
  [Language.TH]: ['ภาษาไทย', 'TH'],
  [Language.ZH_Hans]: ['中文 (简体中文)', 'ZH_HANS'],
  [Language.ZH_Hant]: ['中文 (繁體中文)', 'ZH_HANT'],
  [Language.JA]: ['日本語', 'JA'],
  [Language.KO]: ['한국어', 'KO'],
} as const satisfies Record<Language, unknown>

/** On Android, the person has to restart the app. */
const restartsItself = Platform.OS !== 'android'

/**
 * The restart has to wait for chooseLanguage, or the app could start again before the choice has
 * taken effect. If chooseLanguage fails, neither the event nor the restart follows.
 */
async function switchTo(language: Language): Promise<void> {
  await chooseLanguage(language)
  trackEvent({ eventName: EventNames.press_change_language, data: { language } })
  if (restartsItself) await restartAtHome()
}

/**
 * Language.ZH_Hans, for example, gives 中文 (简体中文) above the text of
 * CHANGE_LANGUAGE_SCREEN_ZH_HANS_LABEL. The own name is not translated, so people can find their
 * language whatever the app currently speaks.
 */
function renderLanguage(language: Language) {
  const [ownName, code] = languages[language]
  return (
    <View>
      <Title15Bold>{ownName}</Title15Bold>
      <Paragraph3 color={gray80}>{t(`CHANGE_LANGUAGE_SCREEN_${code}_LABEL`)}</Paragraph3>
    </View>
  )
}

export default function ChangeLanguageScreen() {
  // The current language is selected at first, so submitting without a tap asks about the language
  // already in use.
  const [selected, setSelected] = useState(getCurrentLanguage)
  // The text of the question depends on restartsItself: on Android its key ends in _2, elsewhere
  // it has no suffix.
  const ask = () =>
    confirm({
      key: 'changeLanguageCheckModal',
      title: t('CHANGE_LANGUAGE_SCREEN_MODAL_TITLE'),
      body: t(`CHANGE_LANGUAGE_SCREEN_MODAL_DESCRIPTION${restartsItself ? '' : '_2'}`),
      positiveButtonLabel: t('CHANGE_LANGUAGE_SCREEN_MODAL_POSITIVE_LABEL'),
      // Catches a failure of the restart as well as one of the choice. The selection stays, so the
      // person can submit again.
      onConfirm: () => void switchTo(selected).catch(notifyNetworkFailure),
    })
  return (
    <ChoicePage
      values={Object.keys(languages) as Language[]}
      selected={selected}
      onSelect={setSelected}
      renderValue={renderLanguage}
      submitLabel={t('CHANGE_LANGUAGE_SCREEN_BUTTON_LABEL')}
      onSubmit={ask}
    />
  )
}
