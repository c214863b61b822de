/*
 * Signs a person in with an email address and password. Submitting validates both inputs locally,
 * then authenticates and passes the resulting user id on to enterOrSignUp; a failure on the way
 * becomes the text under the fields. When the password is rejected, a second lookup finds out
 * whether the account belongs to another provider, so the message can name it. People who already
 * have a profile in the store are sent to the sign-up screen instead.
 */
import { useEffect, useRef, useState } from 'react'
import { Keyboard, StyleSheet, type TextInput, View } from 'react-native'
import { core } from '#/data/core'
import { FormRule } from '#/domain/people/form-rules'
import { SignInProvider } from '#/domain/people/sign-in'
import { enterOrSignUp } from '#/features/account/entering'
import { describeFailure, isWrongPassword } from '#/features/account/failures'
import { EmailField, Field } from '#/features/account/form/field'
import { HeaderHeadline, Outcome, Submit } from '#/features/account/form/form-parts'
import { useFormInput } from '#/features/account/form/use-form-input'
import { providerNameById } from '#/features/account/provider-names'
import { type TranslationKey, t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo, type ScreenProps } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import type { AppStore } from '#/store/create-store'
import { useAppStore } from '#/store/hooks'
import { gray20, gray60, routineGreen70 } from '#/ui/colors'
import { PelkoDefaultIcon } from '#/ui/icons'
import { useHeaderButtons } from '#/ui/screen/header-buttons'
import { Page } from '#/ui/screen/page'
import { useBusy } from '#/ui/screen/use-busy'
import { Body14Regular, Body16Regular, Title14Bold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'

/**
 * A wrong password can be reported under two codes, so both lead to the same text.
 */
const textsByCode: Record<string, TranslationKey> = {
  'auth/user-not-found': 'SIGN_IN_WITH_EMAIL_SCREEN_ERROR_MESSAGE_INCORRECT_EMAIL',
  'auth/wrong-password': 'SIGN_IN_WITH_EMAIL_SCREEN_ERROR_MESSAGE_INCORRECT_PASSWORD',
  'auth/invalid-credential': 'SIGN_IN_WITH_EMAIL_SCREEN_ERROR_MESSAGE_INCORRECT_PASSWORD',
  'auth/too-many-requests': 'SIGN_IN_WITH_EMAIL_SCREEN_ERROR_MESSAGE_MULTIPLE_FAILED_ATTEMPTS',
  'auth/user-disabled': 'SIGN_IN_WITH_EMAIL_SCREEN_ERROR_MESSAGE_USER_NOT_FOUND',
}

/** Accounts that were created with a provider, such as Google, have no password. */
async function findProviderInstead(email: string): Promise<string | undefined> {
  // The lookup may find no user, which leaves the list empty. With ['google.com'] the result is
  // the name for that provider; with ['google.com', 'password'] it is undefined, because a
  // password exists and was simply wrong.
  const { user } = await core.functions.getUserByEmail(email)
  const ids = user?.providerData.map(({ providerId }) => providerId) ?? []
  return ids.includes('password') ? undefined : providerNameById(ids[0])
}

/**
 * Rejects with an error that describeFailure can turn into a text. The catch belongs to the
 * authentication alone, so failures of enterOrSignUp pass through unchanged.
 */
async function signIn(store: AppStore, email: string, password: string): Promise<void> {
  const userUid = await core.auth.signIn({ email, password }).catch(async error => {
    // Other failures, such as too many requests, say nothing about the provider and keep their
    // code for textsByCode.
    if (!isWrongPassword(error)) throw error
    // The lookup is just an extra hint. If it fails too, the person sees the original error about
    // the password and not one about the lookup.
    const provider = await findProviderInstead(email).catch(() => undefined)
    throw provider ? new Error(t('SIGN_UP_SCREEN_ERROR_MESSAGE', { provider })) : error
  })
  // Reached only with a user id, since the catch above ends in a throw on both of its paths.
  await enterOrSignUp(store, SignInProvider.email, { userUid, email })
}

/**
 * Records the press before navigating, so that the event marks the way from this screen to
 * sign-up.
 */
function openSignUp(): void {
  trackEvent({ eventName: EventNames.press_login_to_signup })
  navigateTo(RouteName.SignUp)
}

export default function SignInWithEmailScreen({
  navigation,
}: ScreenProps<RouteName.SignInWithEmail>) {
  const store = useAppStore()
  // The hook returns the value, whether it meets the rule, and the setter, in this order.
  const [email, isEmailValid, setEmail] = useFormInput({ validationRule: FormRule.EMAIL })
  const [password, isPasswordValid, setPassword] = useFormInput({
    validationRule: FormRule.SIGNINPASSWORD,
  })
  const [failure, setFailure] = useState('')
  const { isBusy, run } = useBusy()
  // Lets the return key of the email field move the focus to the password. The ref is null until
  // the field is mounted, hence the optional call.
  const passwordRef = useRef<TextInput>(null)

  useHeaderButtons({
    left: (
      <HeaderHeadline
        text={t('SIGN_IN_WITH_EMAIL_SCREEN_WELCOME')}
        picture={<PelkoDefaultIcon width={24} height={24} />}
      />
    ),
  })
  // A push message can open this screen for guests, who would lose their data by signing in here.
  useEffect(() => {
    // Reads the store once instead of subscribing, so a profile that appears during a sign-in here
    // does not itself rerun this check. Replacing the route keeps this screen out of the history,
    // so going back does not return to it.
    if (store.getState().user.profile) navigation.replace(RouteName.SignUp)
  }, [store, navigation])

  /** The return key calls this even while the button is disabled. */
  function submit(): void {
    Keyboard.dismiss()
    // Shows one message at a time, the email first: if both inputs are invalid, the password is
    // not mentioned until the email is corrected. Nothing is sent in either case.
    if (!isEmailValid) setFailure(t('SIGN_IN_WITH_EMAIL_SCREEN_ERROR_MESSAGE_INVALID_EMAIL'))
    else if (!isPasswordValid)
      setFailure(t('SIGN_IN_WITH_EMAIL_SCREEN_ERROR_MESSAGE_INVALID_PASSWORD'))
    else
      void run(() => signIn(store, email, password), {
        onFailure: error => setFailure(describeFailure(error, textsByCode)),
      })
  }

  // The fields form a chain for the keyboard: return in the email field focuses the password, and
  // return there submits. The button gets the same two validity flags that submit checks.
  return (
    <Page style={styles.page}>
      <Body16Regular color={gray60} style={styles.greeting}>
        {t('SIGN_IN_WITH_EMAIL_SCREEN_READY_TO_START')}
      </Body16Regular>
      <EmailField
        label={t('STRINGS_STRINGS_SIGN_IN_LABEL_EMAIL')}
        placeholder={t('STRINGS_STRINGS_SIGN_IN_PLACEHOLDER_EMAIL')}
        value={email}
        onChangeText={setEmail}
        onSubmitEditing={() => passwordRef.current?.focus()}
      />
      <Field
        secureTextEntry
        inputRef={passwordRef}
        label={t('STRINGS_STRINGS_SIGN_IN_LABEL_PASSWORD')}
        placeholder={t('STRINGS_STRINGS_SIGN_IN_PLACEHOLDER_PASSWORD')}
        value={password}
        onChangeText={setPassword}
        autoCompleteType="current-password"
        returnKeyType="done"
        onSubmitEditing={submit}
      />
      <Outcome text={failure} />
      <Submit
        label={t('STRINGS_STRINGS_SIGN_IN_BUTTON_LABEL_LOGIN')}
        isComplete={isEmailValid && isPasswordValid}
        isBusy={isBusy}
        onPress={submit}
      />
      <View style={styles.links}>
        <Touchable role="link" onPress={openSignUp} style={styles.link}>
          <Title14Bold color={routineGreen70}>
            {t('STRINGS_STRINGS_SIGN_IN_BUTTON_LABEL_SIGN_UP')}
          </Title14Bold>
        </Touchable>
        <View style={styles.divider} />
        <Touchable
          role="link"
          onPress={() => navigateTo(RouteName.FindPassword)}
          style={styles.link}
        >
          <Body14Regular color={gray60}>
            {t('STRINGS_STRINGS_SIGN_IN_BUTTON_LABEL_FIND_PASSWORD')}
          </Body14Regular>
        </Touchable>
      </View>
    </Page>
  )
}

/**
 * flexShrink lets long translations of the two links give way within the row instead of pushing
 * each other off the screen.
 */
const styles = StyleSheet.create({
  page: { paddingTop: 4 },
  greeting: { marginBottom: 24 },
  links: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', marginTop: 12 },
  link: { flexShrink: 1, paddingVertical: 12, paddingHorizontal: 16 },
  divider: { width: 1, height: 12, backgroundColor: gray20 },
})
