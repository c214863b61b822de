/**
 * Rate limits: how often a day the cloud does for somebody what disturbs others, tells of them, or
 * costs many times as much as to ask for it (`docs/costs.md`).
 */
import { createHash, randomUUID } from 'node:crypto'
import { type DocumentReference, type DocumentSnapshot, FieldValue } from 'firebase-admin/firestore'
import { onSchedule } from 'firebase-functions/v2/scheduler'
import { deleteFound, userAt } from './records'
import { database } from './setup'

export const hash = (text: string): string => createHash('sha256').update(text).digest('hex')

export const rateLimitOf = (userUid: string, name: string): DocumentReference =>
  userAt(userUid).collection('allowances').doc(name)

/** For callers without an account: where they call from, in a form that does not tell it. */
const callers = database.collection('callers')
export const callerAt = (network: string): DocumentReference => callers.doc(hash(network))

/** The server's: a person's own could be moved. */
const serverDay = (): string => new Date().toISOString().slice(0, 10)

export const forgetCallers = onSchedule({ schedule: '30 2 * * *', timeZone: 'UTC' }, () =>
  deleteFound(callers.where('day', '<', serverDay())),
)

interface Count<Answer> {
  answer: Answer
  /** What is stored then, if anything changes. */
  next?: object
}

/** What changes nothing needs no transaction: a thousand refusals at once would wait for each other. */
async function keepCount<Answer>(
  rateLimit: DocumentReference,
  count: (stored: DocumentSnapshot) => Count<Answer>,
): Promise<Answer> {
  const { answer, next } = count(await rateLimit.get())
  if (!next) return answer
  return database.runTransaction(async transaction => {
    const { answer, next } = count(await transaction.get(rateLimit))
    if (next) transaction.set(rateLimit, next)
    return answer
  })
}

interface Wish {
  /** What it is for, if that can be asked twice: the same once more costs nothing. */
  purpose?: string
  most: number
  amount?: number
}

/** Answers how much of it is granted today. */
export const spend = (rateLimit: DocumentReference, { purpose, most, amount = 1 }: Wish) =>
  keepCount<number>(rateLimit, stored => {
    const day = serverDay()
    const asked = purpose === undefined ? null : hash(purpose)
    const today = stored.get('day') === day ? stored.data()! : { used: 0 }
    if (asked && today.asked === asked) return { answer: Math.min(amount, today.granted) }
    const granted = Math.max(0, Math.min(amount, most - today.used))
    const next = { day, used: today.used + granted, asked, granted }
    return { answer: granted, next: granted ? next : undefined }
  })

/** Whether nothing is left of it today. */
export async function isSpent(rateLimit: DocumentReference, most: number): Promise<boolean> {
  const stored = await rateLimit.get()
  return stored.get('day') === serverDay() && stored.get('used') >= most
}

const countNew =
  (entries: string[], most: number) =>
  (stored: DocumentSnapshot): Count<boolean> => {
    const day = serverDay()
    const today = stored.get('day') === day ? stored.data()! : {}
    const { salt = randomUUID(), pieces = '' } = today
    const known = new Set<string>(pieces.match(/.{4}/g))
    const former = known.size
    for (const entry of entries) known.add(hash(salt + entry).slice(0, 4))
    if (known.size === former) return { answer: true }
    if (known.size > most) return { answer: false }
    return { answer: true, next: { day, salt, pieces: [...known].join('') } }
  }

/**
 * The same for a list: each entry costs once a day, in whatever order and company it comes again. All
 * are granted or none. Of each only a piece of a hash is kept, which thousands of others share, so that
 * nobody can read the list there; without the salt callers could choose entries that share one.
 */
export const spendOnNew = (rateLimit: DocumentReference, entries: string[], most: number) =>
  keepCount(rateLimit, countNew(entries, most))

/** Whether that entry would still be granted. */
export const hasRoomFor = async (rateLimit: DocumentReference, entry: string, most: number) =>
  countNew([entry], most)(await rateLimit.get()).answer

/**
 * The same for what a person may have hundreds of times at once, where transactions on one document
 * would fail each other. A few too many do no harm.
 */
export async function isWithin(rateLimit: DocumentReference, most: number): Promise<boolean> {
  const stored = await rateLimit.get()
  const day = serverDay()
  if (stored.get('day') !== day) await rateLimit.set({ day, used: 1 })
  else if (stored.get('used') >= most) return false
  else await rateLimit.update({ used: FieldValue.increment(1) })
  return true
}
