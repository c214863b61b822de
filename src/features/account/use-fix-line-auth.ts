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
  // A LINE login can be left on the phone of somebody who signs in another way.
  if ((await core.auth.getSignInProvider(userUid)) === SignInProvider.line)
    await core.functions.updateAuthEmail(email)
}

/** Keeps the address of a LINE account in the one form that is made from its LINE id. */
export function useFixLineAuth(): void {
  useEffect(() => inBackground(fixLineAuth(), 'useFixLineAuth'), [])
}
