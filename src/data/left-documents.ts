/**
 * The client keeps every document that it has seen, whoever uses the phone. They go when their
 * person's session ends. Writes that are still to be sent exist nowhere else, and stay: a phone then
 * keeps the documents with them.
 */
import { safeParseJSON } from '#/domain/json'
import { withTimeout } from '#/domain/wait'
import { reportError } from '#/platform/diagnostics'
import { database, forgetDocuments, waitForPendingWrites } from '#/platform/documents'
import { kvStorage } from '#/platform/storage'
import { keepWaitingEdits } from './optimistic-edits'
import { savePushRegistration } from './push-tokens'
import { signInHistory } from './sign-in-history'

const UNSENT_WRITES_KEY = 'peopleWithUnsentWrites'
const LONGEST_WAIT = 2_000

// Held in memory as well, because signing out empties the phone's storage.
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

/** Empties the key-value store, but for what still waits to be sent and how people signed in. */
export function clearPhoneStorage(): void {
  keepWaitingEdits(() => kvStorage.clearAll())
  saveUnsentWrites()
  savePushRegistration()
  signInHistory.save()
}

let leavingUid: string | undefined

const dropDocuments = (): Promise<void> =>
  forgetDocuments(peopleWithUnsentWrites.size === 0).catch(error =>
    reportError(error, 'forgetDocuments'),
  )

/**
 * For a session that has ended. Unless the person has left by themselves, nobody can tell any more
 * whether all was sent.
 */
export async function dropEndedSession(userUid: string): Promise<void> {
  const hasLeft = userUid === leavingUid
  leavingUid = undefined
  if (hasLeft) return
  peopleWithUnsentWrites.add(userUid)
  saveUnsentWrites()
  await dropDocuments()
}

/** Signs a person out, and takes their documents off the phone. */
export async function leavePhone(userUid: string, signOut: () => Promise<void>): Promise<void> {
  leavingUid = userUid
  const isSent = await sendPendingWrites(LONGEST_WAIT).then(
    () => true,
    () => false,
  )
  if (isSent) peopleWithUnsentWrites.delete(userUid)
  else peopleWithUnsentWrites.add(userUid)
  saveUnsentWrites()

  await signOut()
  await dropDocuments()
}
