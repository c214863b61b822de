/** Rate limits a day, where people need them: for messages to others, and for phone numbers. */
import { createHash, randomUUID } from 'node:crypto'
import type { DocumentReference, DocumentSnapshot } from 'firebase-admin/firestore'
import { userAt } from './records'
import { database } from './setup'

export const hash = (text: string): string => createHash('sha256').update(text).digest('hex')

export const rateLimitOf = (userUid: string, name: string): DocumentReference =>
  userAt(userUid).collection('allowances').doc(name)

/** Whether all entries are granted, and what is stored then, if anything changes. */
function countNew(stored: DocumentSnapshot, entries: string[], most: number) {
  // The server's day: a person's own could be moved.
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
 * Each entry costs once a day, in whatever order and company it comes again. All are granted or none.
 * Of each only a piece of a hash is kept, which thousands of others share, so that nobody can read the
 * list there; without the salt callers could choose entries that share one.
 */
export async function spendOnNew(
  rateLimit: DocumentReference,
  entries: string[],
  most: number,
): Promise<boolean> {
  // What changes nothing needs no transaction: a thousand refusals at once would wait for each other.
  const { isGranted, next } = countNew(await rateLimit.get(), entries, most)
  if (!next) return isGranted
  return database.runTransaction(async transaction => {
    const { isGranted, next } = countNew(await transaction.get(rateLimit), entries, most)
    if (next) transaction.set(rateLimit, next)
    return isGranted
  })
}

/** Whether that entry would still be granted. */
export const hasRoomFor = async (rateLimit: DocumentReference, entry: string, most: number) =>
  countNew(await rateLimit.get(), [entry], most).isGranted
