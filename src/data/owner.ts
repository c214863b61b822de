import { currentUser, ready } from '#/platform/accounts'

/**
 * Whether an account's data belongs to the person at the phone. Before the client has read the
 * stored session it names nobody, and the owner would be shown the blanked public copies.
 */
export async function isOwner(userUid: string): Promise<boolean> {
  await ready()
  return currentUser()?.uid === userUid
}
