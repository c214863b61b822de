/**
 * Whether the cloud has all that was written here. The client answers that in its turn, after all
 * that it was asked before; so this page counts its own writes, and asks the client only once, at the
 * start, for those of earlier pages.
 */
import { waitForPendingWrites } from 'firebase/firestore'
import { onAuthStateChanged } from './accounts'
import { countUnsent } from './document-writes'
import { database } from './documents'

let earlier: Promise<void> | undefined

function askForEarlier(): Promise<void> {
  if (!earlier) {
    earlier = waitForPendingWrites(database)
    // The client gives up when somebody else signs in.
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
