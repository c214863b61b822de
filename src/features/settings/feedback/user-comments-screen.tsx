/*
 * Keeps the answers of the feedback form, shows one step at a time and reports the result. The
 * kind, the text and the address live here, above the steps, so moving back and forth loses none
 * of them. Each step receives its value, its setter and the moves to its neighbours, and the last
 * step leads to submit, which tracks the event, leaves the screen and then says thanks.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { FormRule } from '#/domain/people/form-rules'
import { useFormInput } from '#/features/account/form/use-form-input'
import { Mascot } from '#/features/settings/parts'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { showDialog } from '#/services/modality'
import { goBack } from '#/services/navigation'
import { ActionButton } from '#/ui/buttons'
import { gray80, opacityGray20 } from '#/ui/colors'
import { useConfirmLeave } from '#/ui/form/use-confirm-leave'
import { BaseModal } from '#/ui/modals'
import { Headline3, Paragraph2 } from '#/ui/typography'
import { CommentForm, CommentOptionSelector, type CommentVariant, EmailForm } from './steps'

/**
 * The button and the modal's own close request share the same close function. The styles are
 * defined further down, which works because they are read only when the dialog is rendered.
 */
const thank = () =>
  showDialog('userCommentsFinishAlertModal', close => (
    <BaseModal overlayColor={opacityGray20} onRequestClose={close}>
      <View style={styles.thanks}>
        <Mascot picture="modalCheckImage" width={100} />
        <Headline3 textAlign="center">
          {t('USER_COMMENTS_SCREEN_USER_COMMENTS_FINISH_ALERT_MODAL_TITLE')}
        </Headline3>
        <Paragraph2 color={gray80} textAlign="center">
          {t('USER_COMMENTS_SCREEN_USER_COMMENTS_FINISH_ALERT_MODAL_SUB_TITLE')}
        </Paragraph2>
        <ActionButton
          label={t('USER_COMMENTS_SCREEN_USER_COMMENTS_FINISH_ALERT_MODAL_BUTTON_LABEL')}
          onPress={close}
        />
      </View>
    </BaseModal>
  ))

/** Feedback in three steps. It is sent only as an analytics event. */
export default function UserCommentsScreen() {
  // A local state and not a route, so for the navigator the three steps are a single screen.
  const [step, setStep] = useState<'kind' | 'text' | 'email'>('kind')
  // Undefined until the first selection. The selector can't clear it again, so from then on the
  // leave confirmation stays on until submit lifts it.
  const [commentVariant, setCommentVariant] = useState<CommentVariant>()
  const [comments, setComments] = useState('')
  // Called here and not in the email step, so that the typed address survives a return to the
  // text.
  const email = useFormInput({ validationRule: FormRule.EMAIL })

  // Nothing else can be entered before a kind is selected.
  const { allowLeaving } = useConfirmLeave(commentVariant !== undefined, {
    key: 'userCommentsGoBackModal',
    title: t('USER_COMMENTS_SCREEN_USER_COMMENTS_GO_BACK_MODAL_NEGATIVE_TITLE'),
    body: t('USER_COMMENTS_SCREEN_USER_COMMENTS_GO_BACK_MODAL_NEGATIVE_BODY'),
    positiveButtonLabel: t(
      'USER_COMMENTS_SCREEN_USER_COMMENTS_GO_BACK_MODAL_POSITIVE_BUTTON_LABEL',
    ),
    negativeButtonLabel: t(
      'USER_COMMENTS_SCREEN_USER_COMMENTS_GO_BACK_MODAL_NEGATIVE_BUTTON_LABEL',
    ),
  })

  const submit = () => {
    // The address is an empty string if the user skipped it.
    trackEvent({
      eventName: EventNames.press_submit_user_comments,
      data: { commentVariant, comments, email: email[0] },
    })
    // Has to come before goBack: a kind is selected by now, so the confirmation would otherwise
    // apply to this departure as well. The thanks come last and don't depend on this screen
    // staying open.
    allowLeaving()
    goBack()
    thank()
  }

  if (step === 'kind')
    return (
      <CommentOptionSelector
        variant={commentVariant}
        setVariant={setCommentVariant}
        onNext={() => setStep('text')}
      />
    )
  if (step === 'text')
    return (
      <CommentForm
        comments={comments}
        setComments={setComments}
        onPrevious={() => setStep('kind')}
        onNext={() => setStep('email')}
      />
    )
  // Only 'email' is left here, so this step needs no test of its own.
  return <EmailForm email={email} onPrevious={() => setStep('text')} onNext={submit} />
}

const styles = StyleSheet.create({
  thanks: { gap: 12, padding: 24 },
})
