/**
 * Whether the cloud has received all writes. The client only answers this after all earlier
 * requests, which can take a long time. So the page counts its own writes, and asks the client only
 * once, at the start, about the writes of earlier pages.
 */
import { waitForPendingWrites } from 'firebase/firestore'
import { onAuthStateChanged } from './accounts'
import { countUnsent } from './document-writes'
import { database } from './documents'

let earlier: Promise<void> | undefined

function askForEarlier(): Promise<void> {
  if (!earlier) {
    earlier = waitForPendingWrites(database)
    // The client rejects this when another user signs in.
    earlier.catch(() => {
      earlier = undefined
    })
  }
  return earlier
}

onAuthStateChanged(user => {
  if (user) void askForEarlier().catch(() => {})
})

export async function untilSent(): Promise<void> {
  await askForEarlier()
  if (countUnsent() > 0) await waitForPendingWrites(database)
}
