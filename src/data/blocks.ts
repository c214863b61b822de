/** Whom a person has blocked: a document for each, which nobody else can read. */
import { deleteDoc, getDocs, setDoc, updateDoc } from '#/platform/documents'
import { reported } from './calls'
import { functions } from './functions'
import { collectionAt, documentAt } from './records'

interface Block {
  userUid: string
  blocked: string
  isBlocked: boolean
}

export async function blockUser({ userUid, blocked, isBlocked }: Block): Promise<void> {
  const block = documentAt(`users/${userUid}/blocked_users/${blocked}`)
  const now = new Date()
  const writes = [
    isBlocked ? setDoc(block, { blockedUserUid: blocked, createdAt: now }) : deleteDoc(block),
    // The person's other phones listen to the profile.
    updateDoc(documentAt(`users/${userUid}`), { updatedAt: now }),
  ]
  await reported('blockUser', Promise.all(writes))
}

export const listBlocked = async (userUid: string): Promise<string[]> =>
  (await getDocs(collectionAt(`users/${userUid}/blocked_users`))).docs.map(({ id }) => id)

/** The people who have not blocked the one at the phone. Fails without a network. */
export async function leaveOutBlockers<Person extends { userUid: string }>(
  people: Person[],
): Promise<Person[]> {
  if (people.length === 0) return []
  const uids = people.map(({ userUid }) => userUid)
  const welcome = new Set(await reported('leaveOutBlockers', functions.leaveOutBlockers(uids)))
  return people.filter(({ userUid }) => welcome.has(userUid))
}
