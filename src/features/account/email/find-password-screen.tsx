/*
 * Asks for an email address and requests a password reset mail for it. Sending first checks
 * whether the account is disabled, and failures of either step arrive as errors that end up in the
 * single outcome line below the field. The same line carries the confirmation, told apart by its
 * colour.
 */
import { useState } from 'react'
import { core } from '#/data/core'
import { describeFailure } from '#/features/account/failures'
import { EmailField } from '#/features/account/form/field'
import { FormHeading, Outcome, Submit } from '#/features/account/form/form-parts'
import { type TranslationKey, t } from '#/localization/translation'
import { oliveGreen70 } from '#/ui/colors'
import { Page } from '#/ui/screen/page'
import { useBusy } from '#/ui/screen/use-busy'

/**
 * Wording for error codes that deserve a more specific text on this screen.
 */
const textsByCode: Record<string, TranslationKey> = {
  'auth/invalid-email': 'STRINGS_STRINGS_FIND_PASSWORD_ERROR_MESSAGE_BADLY_FORMATTED',
  'auth/user-not-found': 'STRINGS_STRINGS_FIND_PASSWORD_ERROR_MESSAGE_NO_CORRESPONDING_USER',
}

/**
 * The check comes first, so a disabled account gets an explanation in place of a mail.
 */
async function sendMail(email: string): Promise<void> {
  // This catch covers the check alone. Errors from sending the mail keep their code, which
  // textsByCode needs.
  const isWithdrawn = await core.functions.checkAuthenticationDisabled(email).catch(cause => {
    // If the function cannot be reached, its error only says "internal".
    throw new Error(t('ASSETS_COMMON_USE_INTERNET_DISCONNECTED_TOAST_TEXT'), { cause })
  })
  if (isWithdrawn) throw new Error(t('FIND_PASSWORD_SCREEN_ERROR_MESSAGE'))
  await core.auth.sendPasswordResetEmail(email)
}

/** Sends an email for resetting the password. */
export default function FindPasswordScreen() {
  const [email, setEmail] = useState('')
  // Without a colour, the choice is left to the Outcome component; success sets one explicitly.
  const [outcome, setOutcome] = useState<{ text: string; color?: string }>({ text: '' })
  const { run } = useBusy()

  async function send(): Promise<void> {
    // Also clears the outcome of the previous attempt, so an old message does not stand there
    // while a new mail is being sent.
    setOutcome({ text: email ? '' : t('STRINGS_STRINGS_FIND_PASSWORD_ERROR_MESSAGE_EMPTY_EMAIL') })
    if (!email) return
    const isSent = await run(() => sendMail(email), {
      onFailure: error => setOutcome({ text: describeFailure(error, textsByCode) }),
    })
    // On failure onFailure has already set the text, which the confirmation must not overwrite.
    if (!isSent) return
    const texts = [t('FIND_PASSWORD_SCREEN_PARAGRAPH'), t('FIND_PASSWORD_SCREEN_LOCKS_OUT')]
    setOutcome({ text: texts.join(' '), color: oliveGreen70 })
  }

  return (
    <Page>
      <FormHeading
        title={t('STRINGS_STRINGS_FIND_PASSWORD_TITLE')}
        text={t('STRINGS_STRINGS_FIND_PASSWORD_DESCRIPTION')}
      />
      <EmailField
        label={t('STRINGS_STRINGS_FIND_PASSWORD_LABEL_EMAIL')}
        placeholder={t('STRINGS_STRINGS_FIND_PASSWORD_PLACEHOLDER_EMAIL')}
        value={email}
        onChangeText={setEmail}
        returnKeyType="send"
        onSubmitEditing={send}
      />
      <Outcome {...outcome} />
      <Submit
        label={t('STRINGS_STRINGS_FIND_PASSWORD_BUTTON_LABEL_SEND_PASSWORD_FIND_EMAIL')}
        onPress={send}
      />
    </Page>
  )
}
