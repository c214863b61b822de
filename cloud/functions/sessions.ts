/** A new password or email address ends all earlier sessions of an account. */
import type { UserRecord } from 'firebase-admin/auth'
import { chunkArray } from '#/domain/lists'
import { accounts } from './setup'

const MOST_AT_ONCE = 100

/** Sessions that began before this time have ended. */
export const lockedOutBefore = (account: UserRecord | null | undefined): Date =>
  new Date(account?.tokensValidAfterTime ?? 0)

export async function findLockOuts(uids: string[]): Promise<(uid: string) => Date> {
  const chunks = chunkArray(uids, MOST_AT_ONCE).map(chunk => chunk.map(uid => ({ uid })))
  const found = await Promise.all(chunks.map(chunk => accounts.getUsers(chunk)))
  const byUid = new Map(found.flatMap(({ users }) => users.map(user => [user.uid, user])))
  return uid => lockedOutBefore(byUid.get(uid))
}
