/**
 * The client caches every document that it reads. The cache is deleted when a session ends, except
 * for unsent writes, which exist nowhere else. Phones can only delete the whole cache, so they
 * keep it as long as there are unsent writes.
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

/** Fails if the cloud does not have all writes in time. */
export const sendPendingWrites = (milliseconds: number): Promise<void> =>
  withTimeout(milliseconds, waitForPendingWrites(database))

const isSentWithin = (milliseconds: number): Promise<boolean> =>
  sendPendingWrites(milliseconds).then(
    () => true,
    () => false,
  )

/**
 * Tries to send everything. Returns whether the rest can stay on the device after a sign-out. Ticks
 * and counts can. Texts cannot: the next user could read them, and they would be lost if the person
 * never returned.
 */
export async function canLeaveDevice(milliseconds: number): Promise<boolean> {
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
 * Empties the key-value store after a sign-out. Keeps unsent edits, the push registration, which is
 * removed separately, the sign-in history and which notice was closed.
 */
export function clearDeviceStorage(alsoKept: readonly string[] = []): void {
  const kept = [...KEPT_KEYS, ...alsoKept].map(key => [key, kvStorage.getString(key)] as const)
  keepWaitingEdits(() => kvStorage.clearAll())
  for (const [key, text] of kept) if (text !== undefined) kvStorage.set(key, text)
}

let leavingUid: string | undefined

const dropDocuments = (): Promise<void> =>
  forgetDocuments(peopleWithUnsentWrites.size === 0).catch(error =>
    reportError(error, 'forgetDocuments'),
  )

/** Returns whether the person signed out themselves. If not, some writes may be unsent. */
export async function dropEndedSession(userUid: string): Promise<boolean> {
  const hasLeft = userUid === leavingUid
  leavingUid = undefined
  if (hasLeft) return true
  peopleWithUnsentWrites.add(userUid)
  saveUnsentWrites()
  await dropDocuments()
  return false
}

/** Signs a person out and removes their documents from the device. */
export async function leaveDevice(userUid: string, signOut: () => Promise<void>): Promise<void> {
  leavingUid = userUid
  if (await isSentWithin(LONGEST_WAIT)) peopleWithUnsentWrites.delete(userUid)
  else peopleWithUnsentWrites.add(userUid)
  saveUnsentWrites()

  await signOut()
  await dropDocuments()
}
