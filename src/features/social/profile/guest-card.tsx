/*
 * Draws a card with two ways on for someone without an account: the wide button goes to the
 * sign-in screen, and the quiet button below it opens a dialog about an existing account. That
 * dialog does not sign anyone in; its positive button leads to account management.
 */
import { StyleSheet, View } from 'react-native'
import { Mascot } from '#/features/settings/parts'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { showDialog } from '#/services/modality'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { IconButton } from '#/ui/buttons'
import { gray90, LIGHT_COLORS, opacityGray30, ownColors, routineGreen60 } from '#/ui/colors'
import { ArrowRightIcon } from '#/ui/icons'
import { ButtonModal } from '#/ui/modals'
import { RichText } from '#/ui/rich-text'
import { Headline4 } from '#/ui/typography'
import { QuietButton } from './quiet-button'

/**
 * Passes 'profile' along as the origin of the visit. The event records the press, whatever the
 * user does on the sign-in screen afterwards.
 */
function signUp(): void {
  navigateTo(RouteName.SignIn, { from: 'profile' })
  trackEvent({ eventName: EventNames.press_sign_up_cta_from_profile })
}

/**
 * Account management opens only if close returns a truthy value; otherwise the user stays where
 * they are. The negative button and a close request just call close.
 */
const explainSignIn = () =>
  showDialog('AnonymousModal', close => (
    <ButtonModal
      overlayColor={opacityGray30}
      image={<Mascot picture="pelkoBasicIcon2x" width={60} />}
      title={t('ANONYMOUS_MODAL_MAIN_TITLE')}
      subTitle={<RichText text={t('ANONYMOUS_MODAL_SUB_TITLE')} />}
      positiveButtonLabel={t('ANONYMOUS_MODAL_WITHDRAW_BUTTON_LABEL')}
      negativeButtonLabel={t('CONFIRM_MODAL_NEGATIVE_BUTTON_LABEL')}
      onClickPositiveButton={() => close() && navigateTo(RouteName.AccountManagement)}
      onClickNegativeButton={close}
      onRequestClose={close}
    />
  ))

/** Replaces the profile card for guests. */
export const GuestCard = () => (
  <View style={styles.card}>
    <Mascot picture="pelkoProfile" width={56} />
    <Headline4 color={gray90} textAlign="center">
      {t('PROFILE_INFORMATION_LINK_CREDENTIAL_DESCRIPTION')}
    </Headline4>
    <IconButton
      fill
      background={routineGreen60}
      icon={<ArrowRightIcon width={18} height={18} fillColor={LIGHT_COLORS.white} />}
      onPress={signUp}
      style={styles.signUp}
    >
      <Headline4 color={LIGHT_COLORS.white}>
        {t('PROFILE_INFORMATION_LINK_CREDENTIAL_BUTTON_LABEL')}
      </Headline4>
    </IconButton>
    <QuietButton
      label={t('PROFILE_INFORMATION_ALREADY_ACCOUNT_LINK_CREDENTIAL_BUTTON_LABEL')}
      onPress={explainSignIn}
    />
  </View>
)

/**
 * row-reverse swaps the sides of the arrow icon and the label within the button.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 12 },
  signUp: { ...ownColors, flexDirection: 'row-reverse', gap: 4, borderRadius: 8 },
})
