/** The people whom a person has blocked. Nobody else can read these documents. */
import { chunkArray } from '#/domain/lists'
import { MOST_PEOPLE_ASKED } from '#/domain/people/social-profiles'
import { deleteDoc, getDocs, onSnapshot, setDoc, type Unsubscribe } from '#/platform/documents'
import { reported } from './calls'
import { functions } from './functions'
import { collectionAt, documentAt } from './records'

interface Block {
  userUid: string
  blocked: string
  isBlocked: boolean
}

const blocksOf = (userUid: string) => collectionAt(`users/${userUid}/blocked_users`)

/**
 * The blocked person's id is also the document's id, so blocking twice leaves one document, and
 * unblocking needs no search.
 */
export function blockUser({ userUid, blocked, isBlocked }: Block): Promise<void> {
  const block = documentAt(`users/${userUid}/blocked_users/${blocked}`)
  const written = isBlocked
    ? setDoc(block, { blockedUserUid: blocked, createdAt: new Date() })
    : deleteDoc(block)
  return reported('blockUser', written)
}

export const listBlocked = async (userUid: string): Promise<string[]> =>
  (await getDocs(blocksOf(userUid))).docs.map(({ id }) => id)

/**
 * The listener gets no list, only the signal that it may have changed.
 */
export const onBlocks = (
  userUid: string,
  listener: () => void,
  fail: (error: unknown) => void,
): Unsubscribe => onSnapshot(blocksOf(userUid), listener, fail)

/** Leaves out people who have blocked the signed-in person. Fails offline. */
export async function leaveOutBlockers<Person extends { userUid: string }>(
  people: Person[],
): Promise<Person[]> {
  const uids = people.map(({ userUid }) => userUid)
  // One call takes a limited number of people. With a limit of 10, 25 people would need three
  // calls.
  const asked = chunkArray(uids, MOST_PEOPLE_ASKED).map(functions.leaveOutBlockers)
  // If one call fails, the whole check fails, so that nobody is shown unchecked.
  const welcome = new Set((await reported('leaveOutBlockers', Promise.all(asked))).flat())
  // Filtering the original list keeps its order, whatever order the answers have.
  return people.filter(({ userUid }) => welcome.has(userUid))
}
