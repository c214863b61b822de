import { currentUser, ready } from '#/platform/accounts'

/**
 * Whether this is the signed-in person's account. Waits until the session has been restored:
 * without it, owners would see the public copies of their own data.
 */
export async function isOwner(userUid: string): Promise<boolean> {
  await ready()
  return currentUser()?.uid === userUid
}
