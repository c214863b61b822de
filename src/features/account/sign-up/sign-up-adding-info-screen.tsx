/*
 * Asks for the details that a provider did not return, then finishes the sign-up. The route's
 * params fill the form in advance and also identify the person when the form is sent. Pressing
 * submit runs `complete` under `useBusy`, with the details as they stand at that moment. A failure
 * is turned into a text above the button, and the form keeps its values for another attempt.
 */
import { useIsFocused } from '@react-navigation/native'
import { useState } from 'react'
import { core } from '#/data/core'
import { SignInProvider } from '#/domain/people/sign-in'
import { enterOrSignUp } from '#/features/account/entering'
import { HeaderHeadline, Outcome, Submit } from '#/features/account/form/form-parts'
import { AlreadySignedUp, describeProviderFailure } from '#/features/account/providers/attempt'
import { t } from '#/localization/translation'
import type { ScreenProps } from '#/services/navigation'
import type { RouteParams } from '#/services/route-params'
import type { RouteName } from '#/services/routes'
import type { AppStore } from '#/store/create-store'
import { useAppStore } from '#/store/hooks'
import { useAndroidBackButtonHandler } from '#/ui/modals'
import { useHeaderButtons } from '#/ui/screen/header-buttons'
import { Page } from '#/ui/screen/page'
import { useBusy } from '#/ui/screen/use-busy'
import { ProfileFields } from './profile-fields'
import { useProfileForm } from './use-profile-form'

type Params = RouteParams[RouteName.SignUpAddingInfo]
type Details = ReturnType<typeof useProfileForm>['details']

/**
 * For Kakao, a custom token is fetched and signed in with first, so the person has a session by
 * the time `enterOrSignUp` runs. For another provider that block is skipped. A rejected call ends
 * the sequence, and `run` passes the error to `onFailure`.
 */
async function complete(store: AppStore, params: Params, details: Details) {
  const { uid: userUid, provider, email, accessToken = '' } = params
  if (provider === SignInProvider.kakao) {
    const request = { userUid, provider, email, accessToken, nickname: details.nickname }
    const { token, isEmailOccupied } = await core.auth.createCustomAuthToken(request)
    // Thrown before the token is used, so an occupied email leads to a message and not to a
    // sign-in.
    if (isEmailOccupied) throw new AlreadySignedUp()
    await core.auth.signInWithCustomToken(token)
  }
  // A timed-out attempt or another device may have created the profile in the meantime.
  await enterOrSignUp(store, provider, { ...details, userUid, email })
}

/**
 * Keeps a part of a date if it consists of digits alone: '07' stays '07', while '7월', null and
 * undefined become ''. A provider's odd value thus leaves a blank part for the person to fill in.
 */
const digitsOnly = (text?: string | null): string => (text && /^\d+$/.test(text) ? text : '')

/** The last step of signing up with Kakao, or with Facebook in Korea: the missing details. */
export default function SignUpAddingInfoScreen({
  route: { params },
}: ScreenProps<RouteName.SignUpAddingInfo>) {
  const store = useAppStore()
  const { year, month, day } = params
  const form = useProfileForm({
    ...params,
    birthdate: { year: digitsOnly(year), month: digitsOnly(month), day: digitsOnly(day) },
  })
  const { isBusy, run } = useBusy()
  const [failure, setFailure] = useState('')
  // The screen stays mounted beneath the guardian's check when that is opened from the consent
  // rows. It is not focused then, and its back button handler answers false.
  const isFocused = useIsFocused()

  useHeaderButtons({
    left: <HeaderHeadline text={t('SIGN_UP_SCREEN_ADDING_INFO_SCREEN_LAST_STAGE')} />,
  })
  // Only the header's back button cancels the sign-up.
  useAndroidBackButtonHandler(() => isFocused)

  function submit(): void {
    // Clears the message of the previous attempt, so an old failure isn't on show while the new
    // attempt runs.
    setFailure('')
    void run(() => complete(store, params, form.details), {
      onFailure: error =>
        setFailure(
          describeProviderFailure(error, t('SIGN_IN_WITH_KAKAO_SCREEN_ALREADY_SIGNED_UP')),
        ),
    })
  }

  return (
    <Page>
      <ProfileFields form={form} genderLabel={t('SIGN_UP_SCREEN_ADDING_INFO_SCREEN_GENDER')} />
      <Outcome text={failure} />
      <Submit
        label={t('STRINGS_STRINGS_SIGN_UP_SUBMIT')}
        isComplete={form.isComplete}
        isBusy={isBusy}
        onPress={submit}
      />
    </Page>
  )
}
