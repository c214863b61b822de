/**
 * The client keeps every document that it has seen, whoever uses the phone. They go when their
 * person leaves, unless somebody's writes are still to be sent: those exist nowhere else.
 */
import { safeParseJSON } from '#/domain/json'
import { wait } from '#/domain/wait'
import { reportError } from '#/platform/diagnostics'
import { database, forgetDocuments, waitForPendingWrites } from '#/platform/documents'
import { kvStorage } from '#/platform/storage'

const UNSENT_WRITES_KEY = 'peopleWithUnsentWrites'
const LONGEST_WAIT = 2_000

// Held in memory as well, because signing out empties the phone's storage first.
const peopleWithUnsentWrites = new Set(
  safeParseJSON<string[]>(kvStorage.getString(UNSENT_WRITES_KEY) ?? '[]'),
)

/** Signs a person out, and takes their documents off the phone. */
export async function leavePhone(userUid: string, signOut: () => Promise<void>): Promise<void> {
  const isSent = await Promise.race([
    waitForPendingWrites(database).then(
      () => true,
      () => false,
    ),
    wait(LONGEST_WAIT).then(() => false),
  ])
  if (isSent) peopleWithUnsentWrites.delete(userUid)
  else peopleWithUnsentWrites.add(userUid)
  kvStorage.set(UNSENT_WRITES_KEY, JSON.stringify([...peopleWithUnsentWrites]))

  await signOut()
  if (peopleWithUnsentWrites.size === 0)
    await forgetDocuments().catch(error => reportError(error, 'forgetDocuments'))
}
