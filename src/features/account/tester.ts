/** Temporary accounts for testers. Only builds with a tester password support them. */
import { core } from '#/data/core'
import { SignInProvider } from '#/domain/people/sign-in'
import { settings } from '#/platform/settings'
import type { AppStore } from '#/store/create-store'
import { createProfile, enterAsNewcomer, type NewProfile, prepareSignIn } from './entering'

export const hasTesterMode = Boolean(settings.tester.password)

/**
 * The order matters: sign-in is prepared before the account exists, the profile needs the new
 * userUid, and the onboarding flag is written before the newcomer enters.
 */
export async function createTester(
  store: AppStore,
  skipsQuestions: boolean,
  details: Partial<NewProfile> = {},
): Promise<void> {
  const { mailDomain, password = '' } = settings.tester
  // Whole seconds tell the accounts apart: 1700000000499 ms gives tester_1700000000. Two calls
  // that round to the same second get the same address.
  const email = `tester_${Math.round(Date.now() / 1000)}@${mailDomain}`
  await prepareSignIn(store)
  const { userUid } = await core.auth.signUp({ email, password })
  // The details are spread last, so a caller can replace any of these defaults.
  const profile = await createProfile(store, {
    userUid,
    email,
    nickname: 'Pelkoni',
    mobile: '00000000000',
    smsEnabled: true,
    emailEnabled: true,
    appPushEnabled: true,
    ...details,
  })
  if (skipsQuestions)
    await core.user.updatePartial({
      userUid,
      'interactionFlag.habitShoppingOnboardingComplete': true,
    })
  await enterAsNewcomer(store, profile, SignInProvider.email)
}
