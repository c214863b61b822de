import { useEffect } from 'react'
import { core } from '#/data/core'
import { getLineAuthEmail, SignInProvider } from '#/domain/people/sign-in'
import { ready } from '#/platform/accounts'
import { inBackground } from '#/platform/background'
import { getLineProfile } from '#/platform/providers/sdks'

async function fixLineAuth(): Promise<void> {
  const profile = await getLineProfile()
  if (!profile) return
  await ready()
  const email = getLineAuthEmail(profile.userID)
  const userUid = core.auth.getCurrentUserUid()
  if (!userUid || email === core.auth.getCurrentUserEmail()) return
  // The device can still have a LINE login although the person now uses another method.
  if ((await core.auth.getSignInProvider(userUid)) === SignInProvider.line)
    await core.functions.updateAuthEmail(email)
}

/** Replaces the email address of a LINE account with the one that is derived from its LINE id. */
export function useFixLineAuth(): void {
  useEffect(() => inBackground(fixLineAuth(), 'useFixLineAuth'), [])
}
