/** Sessions that an account has ended: by a new password, or another address. */
import type { UserRecord } from 'firebase-admin/auth'
import { chunkArray } from '#/domain/lists'
import { accounts } from './setup'

const MOST_AT_ONCE = 100

/** Who had signed in earlier is locked out. */
export const lockedOutBefore = (account: UserRecord | null | undefined): Date =>
  new Date(account?.tokensValidAfterTime ?? 0)

export async function findLockOuts(uids: string[]): Promise<(uid: string) => Date> {
  const chunks = chunkArray(uids, MOST_AT_ONCE).map(chunk => chunk.map(uid => ({ uid })))
  const found = await Promise.all(chunks.map(chunk => accounts.getUsers(chunk)))
  const byUid = new Map(found.flatMap(({ users }) => users.map(user => [user.uid, user])))
  return uid => lockedOutBefore(byUid.get(uid))
}
