/*
 * Leads a person through deleting the account: a question, a blocking wait, and a farewell that
 * ends in a restart. openWithdrawal passes the profile to withdraw, which does the deletion inside
 * eraseBehind and shows the farewell only if that succeeds. The profile travels as an argument
 * because leaveAccount clears it from the store before the farewell needs its language.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { core } from '#/data/core'
import { forgetWaitingEdits } from '#/data/optimistic-edits'
import { signInHistory } from '#/data/sign-in-history'
import { Language } from '#/domain/language'
import type { UserProfile } from '#/domain/people/user-profile'
import { eraseBehind } from '#/features/settings/erase-behind'
import { Mascot } from '#/features/settings/parts'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { restartAtHome } from '#/platform/updates'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { showDialog } from '#/services/modality'
import { remoteConfigRepository } from '#/services/remote-config'
import { openWebAddress } from '#/services/web-address'
import type { AppStore } from '#/store/create-store'
import { ActionButton } from '#/ui/buttons'
import { gray70, gray90, LIGHT_COLORS, opacityGray50, routineGreen50 } from '#/ui/colors'
import {
  BaseModal,
  BaseModalWithoutWrapper,
  DialogCloseButton,
  SimpleConfirmModal,
} from '#/ui/modals'
import { Headline4, Paragraph2 } from '#/ui/typography'
import { leaveAccount } from './sign-out'

/**
 * It has no close handler, since the person has to wait. eraseBehind removes it by its key when
 * the work has ended.
 */
const Wait = () => (
  <BaseModalWithoutWrapper overlayColor={opacityGray50}>
    <ActivityIndicator aria-label={t('COMMON_LOADING')} size="large" color={routineGreen50} />
  </BaseModalWithoutWrapper>
)

function WithdrawalSurveyModal({ language }: { language: Language }) {
  // Without a link, the farewell has no survey button. The double negation below makes the
  // condition a boolean, so the link itself is never rendered as a bare string outside a text
  // element.
  const survey = remoteConfigRepository.getWithdrawalSurveyLink(language)
  // Serves both the close button and onRequestClose, so that either way of leaving the farewell
  // restarts the app.
  const restart = () => inBackground(restartAtHome(), 'restartAtHome')
  return (
    <BaseModal overlayColor={opacityGray50} onRequestClose={restart}>
      <View style={styles.farewell}>
        <Mascot picture="pelkoCheckIcon3x" width={84} height={72} />
        <Headline4 color={gray90} textAlign="center">
          {t('WITHDRAWAL_MODAL_TITLE2')}
        </Headline4>
        {!!survey && (
          <ActionButton
            role="link"
            label={t('WITHDRAWAL_MODAL_BUTTON_LABEL')}
            onPress={() => inBackground(openWebAddress(survey), 'openWebAddress')}
          />
        )}
      </View>
      <DialogCloseButton onPress={restart} />
    </BaseModal>
  )
}

async function withdraw(store: AppStore, { userUid, language }: UserProfile): Promise<void> {
  // Sent before the deletion, so it also counts withdrawals that then fail.
  trackEvent({ eventName: EventNames.withdraw_user })
  // If a step throws, eraseBehind reports it and returns false, and the later steps do not run.
  const isGone = await eraseBehind('ActivityIndicatorFullScreenModal', <Wait />, async () => {
    // The deletion comes first. If it fails, the sign-in history is kept and the person remains
    // signed in, and can try again.
    await core.user.delete()
    signInHistory.removeLast()
    // Edits that eraseBehind could not send within its time limit no longer have an account to go
    // to.
    forgetWaitingEdits(userUid)
    // Runs before the farewell dialog, because closing that dialog restarts the app.
    await leaveAccount(store)
  })
  // After a failure there is nothing to add here, because eraseBehind has already told the person.
  // A profile without a language gets the English survey.
  if (isGone)
    showDialog('WithdrawalSurveyModal', () => (
      <WithdrawalSurveyModal language={language ?? Language.EN} />
    ))
}

/** Asks for confirmation, deletes the account and says goodbye. */
export function openWithdrawal(store: AppStore, profile: UserProfile): void {
  const { nickname } = profile
  // The positive button calls close first and starts withdraw only if that returns a truthy value.
  // The deletion then runs on without the button waiting for it.
  showDialog('WithdrawalModal', close => (
    <SimpleConfirmModal
      maxWidth={340}
      overlayColor={opacityGray50}
      negativeButtonLabel={t('WITHDRAWAL_MODAL_NEGATIVE_BUTTON_LABEL')}
      onClickNegativeButton={close}
      positiveButtonLabel={t('WITHDRAWAL_MODAL_POSITIVE_BUTTON_LABEL')}
      positiveButtonColor={LIGHT_COLORS.lightRed40}
      onClickPositiveButton={() => close() && void withdraw(store, profile)}
    >
      <View style={styles.question}>
        <Mascot picture="pelkoWarnModalIcon" width={80} />
        <Headline4 color={gray90} textAlign="center">
          {t('WITHDRAWAL_MODAL_TITLE1', { nickname })}
        </Headline4>
        <Paragraph2 color={gray70} textAlign="center">
          {t('WITHDRAWAL_MODAL_CONTENT1', { nickname })}
        </Paragraph2>
      </View>
    </SimpleConfirmModal>
  ))
}

const styles = StyleSheet.create({
  question: { width: '100%', gap: 12, marginBottom: 8 },
  farewell: { gap: 16, padding: 24 },
})
