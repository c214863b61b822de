/**
 * The client keeps every document that it has seen, whoever uses the phone. They go when their
 * person's session ends. Writes that are still to be sent exist nowhere else, and stay: a phone then
 * keeps the documents with them.
 */
import { safeParseJSON } from '#/domain/json'
import { CLOSED_NOTICE_KEY } from '#/domain/people/notice'
import { waitAtMost, withTimeout } from '#/domain/wait'
import { reportError } from '#/platform/diagnostics'
import {
  database,
  forgetDocuments,
  mayHoldUnsentWords,
  waitForPendingWrites,
} from '#/platform/documents'
import { PUSH_TOKEN_KEY } from '#/platform/push-types'
import { kvStorage } from '#/platform/storage'
import { canLeaveEdits, keepWaitingEdits, sendWaitingEdits } from './optimistic-edits'
import { PUSH_REGISTRATION_KEY } from './push-tokens'
import { SIGN_IN_HISTORY_KEY } from './sign-in-history'

const UNSENT_WRITES_KEY = 'peopleWithUnsentWrites'
const LONGEST_WAIT = 2_000

const peopleWithUnsentWrites = new Set(
  safeParseJSON<string[]>(kvStorage.getString(UNSENT_WRITES_KEY) ?? '[]'),
)

function saveUnsentWrites(): void {
  if (peopleWithUnsentWrites.size === 0) kvStorage.delete(UNSENT_WRITES_KEY)
  else kvStorage.set(UNSENT_WRITES_KEY, JSON.stringify([...peopleWithUnsentWrites]))
}

/** Resolves when the cloud has everything that was written here; fails when that takes longer. */
export const sendPendingWrites = (milliseconds: number): Promise<void> =>
  withTimeout(milliseconds, waitForPendingWrites(database))

const isSentWithin = (milliseconds: number): Promise<boolean> =>
  sendPendingWrites(milliseconds).then(
    () => true,
    () => false,
  )

/**
 * Sends what can be sent, and answers whether all that is left may stay on the phone without its person:
 * taps and counts. Words would be lost if they never come back, and could be read by the next one.
 */
export async function canLeavePhone(milliseconds: number): Promise<boolean> {
  const [isSent] = await Promise.all([
    isSentWithin(milliseconds),
    waitAtMost(milliseconds, sendWaitingEdits()),
  ])
  return canLeaveEdits() && (isSent || !(await mayHoldUnsentWords()))
}

const KEPT_KEYS = [
  UNSENT_WRITES_KEY,
  PUSH_TOKEN_KEY,
  PUSH_REGISTRATION_KEY,
  SIGN_IN_HISTORY_KEY,
  CLOSED_NOTICE_KEY,
]

/**
 * Empties the key-value store when its person has gone, but for what still waits to be sent, the
 * device's address, which is given up by itself, how people signed in, and the operators' notice that was
 * closed here.
 */
export function clearPhoneStorage(alsoKept: readonly string[] = []): void {
  const kept = [...KEPT_KEYS, ...alsoKept].map(key => [key, kvStorage.getString(key)] as const)
  keepWaitingEdits(() => kvStorage.clearAll())
  for (const [key, text] of kept) if (text !== undefined) kvStorage.set(key, text)
}

let leavingUid: string | undefined

const dropDocuments = (): Promise<void> =>
  forgetDocuments(peopleWithUnsentWrites.size === 0).catch(error =>
    reportError(error, 'forgetDocuments'),
  )

/**
 * For a session that has ended. Unless the person has left by themselves, nobody can tell any more
 * whether all was sent. Answers whether they had.
 */
export async function dropEndedSession(userUid: string): Promise<boolean> {
  const hasLeft = userUid === leavingUid
  leavingUid = undefined
  if (hasLeft) return true
  peopleWithUnsentWrites.add(userUid)
  saveUnsentWrites()
  await dropDocuments()
  return false
}

/** Signs a person out, and takes their documents off the phone. */
export async function leavePhone(userUid: string, signOut: () => Promise<void>): Promise<void> {
  leavingUid = userUid
  if (await isSentWithin(LONGEST_WAIT)) peopleWithUnsentWrites.delete(userUid)
  else peopleWithUnsentWrites.add(userUid)
  saveUnsentWrites()

  await signOut()
  await dropDocuments()
}
