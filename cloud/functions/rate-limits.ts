/** Daily rate limits for messages to others and for phone numbers. */
import { createHash, randomUUID } from 'node:crypto'
import type { DocumentReference, DocumentSnapshot } from 'firebase-admin/firestore'
import { userAt } from './records'
import { database } from './setup'

export const hash = (text: string): string => createHash('sha256').update(text).digest('hex')

export const rateLimitOf = (userUid: string, name: string): DocumentReference =>
  userAt(userUid).collection('allowances').doc(name)

/** Returns whether all entries are within the limit, and the new state if it changes. */
function countNew(stored: DocumentSnapshot, entries: string[], most: number) {
  // Uses the server's date, because people can change their time zone.
  const day = new Date().toISOString().slice(0, 10)
  const today = stored.get('day') === day ? stored.data()! : {}
  const { salt = randomUUID(), pieces = '' } = today
  const known = new Set<string>(pieces.match(/.{4}/g))
  const former = known.size
  for (const entry of entries) known.add(hash(salt + entry).slice(0, 4))
  if (known.size === former) return { isGranted: true }
  if (known.size > most) return { isGranted: false }
  return { isGranted: true, next: { day, salt, pieces: [...known].join('') } }
}

/**
 * Counts each distinct entry once a day. Either all entries are granted or none. Of each, only four
 * characters of a salted hash are stored. Thousands of possible entries share them, so the list
 * reveals nothing. Without the salt, callers could choose entries that collide.
 */
export async function spendOnNew(
  rateLimit: DocumentReference,
  entries: string[],
  most: number,
): Promise<boolean> {
  // Refusals need no transaction. A thousand simultaneous ones would block each other.
  const { isGranted, next } = countNew(await rateLimit.get(), entries, most)
  if (!next) return isGranted
  return database.runTransaction(async transaction => {
    const { isGranted, next } = countNew(await transaction.get(rateLimit), entries, most)
    if (next) transaction.set(rateLimit, next)
    return isGranted
  })
}

export const hasRoomFor = async (rateLimit: DocumentReference, entry: string, most: number) =>
  countNew(await rateLimit.get(), [entry], most).isGranted
