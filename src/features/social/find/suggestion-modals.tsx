import { StyleSheet, View } from 'react-native'
import { Mascot } from '#/features/settings/parts'
import { type KeySuffix, t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { showDialog } from '#/services/modality'
import { gray10, gray70, gray90, LIGHT_COLORS, opacityGray50 } from '#/ui/colors'
import { ButtonModal, SimpleButtonModal } from '#/ui/modals'
import { Headline3, Paragraph2 } from '#/ui/typography'

const PREFIX = 'ASSETS_COMMON_USE_FOLLOWING_SUGGESTIONS_'
const say = (end: KeySuffix<typeof PREFIX>) => t(`${PREFIX}${end}`)

const CONSENT_KEY = 'followingSuggestionsShowModal'
const { routineGreen40, oliveGreen100 } = LIGHT_COLORS
const look = {
  overlayColor: opacityGray50,
  positiveBackgroundColor: routineGreen40,
  positiveButtonColor: oliveGreen100,
  negativeBackgroundColor: gray10,
  negativeButtonColor: gray70,
  buttonStyles: { minHeight: 52, justifyContent: 'center' },
} as const

const trackAnswer = (CTA: string) =>
  trackEvent({ eventName: EventNames.press_find_peer_onboarding_button, data: { CTA } })

/** The app reads contacts only after the person has agreed here. */
export function askToReadContacts(onConsent: () => void): void {
  trackEvent({ eventName: EventNames.press_peer_curation_finding_friends })
  showDialog(CONSENT_KEY, close => (
    <ButtonModal
      {...look}
      image={<Mascot picture="pelkoBasicIcon" width={70} />}
      title={say('SHOW_MODAL_TITLE')}
      subTitle={say('SHOW_MODAL_SUBTITLE')}
      positiveButtonLabel={say('SHOW_MODAL_POSITIVE_BUTTON_LABEL')}
      negativeButtonLabel={say('SHOW_MODAL_NEGATIVE_BUTTON_LABEL')}
      onRequestClose={close}
      onClickNegativeButton={() => close() && trackAnswer('나중에 할게')}
      onClickPositiveButton={() => {
        if (!close()) return
        trackAnswer('좋아, 찾아줘!')
        onConsent()
      }}
    />
  ))
}

export const askToReadContactsAgain = (onConsent: () => void): void =>
  showDialog(CONSENT_KEY, close => (
    <ButtonModal
      {...look}
      image={<Mascot picture="pelkoDefaultModalIcon2x" width={100} height={105} />}
      title={t('USE_PEER_CURATION_LIST_TITLE')}
      positiveButtonLabel={t('USE_PEER_CURATION_LIST_POSITIVE_BUTTON_LABEL')}
      negativeButtonLabel={t('USE_PEER_CURATION_LIST_NEGATIVE_BUTTON_LABEL')}
      onRequestClose={close}
      onClickNegativeButton={close}
      onClickPositiveButton={() => close() && onConsent()}
    />
  ))

export const showNoFriends = (): void =>
  showDialog('PeerCardListFollowingSuggestionsModal', close => (
    <SimpleButtonModal
      overlayColor={opacityGray50}
      buttonLabel={say('PEER_CARD_LIST_MODAL_BUTTON_LABEL')}
      buttonStyles={{ backgroundColor: routineGreen40 }}
      buttonLabelStyles={{ color: oliveGreen100 }}
      onPressButton={close}
      onRequestClose={close}
    >
      <View style={styles.column}>
        <Mascot picture="pelkoWarnModalIcon" width={100} />
        <Headline3 color={gray90} textAlign="center">
          {say('PEER_CARD_LIST_MODAL_HEADLINE')}
        </Headline3>
        <Paragraph2 color={gray70} textAlign="center">
          {say('PEER_CARD_LIST_MODAL_PARAGRAPH')}
        </Paragraph2>
      </View>
    </SimpleButtonModal>
  ))

const styles = StyleSheet.create({ column: { maxWidth: 220, alignSelf: 'center', gap: 8 } })
