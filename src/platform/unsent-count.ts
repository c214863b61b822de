/**
 * Whether the cloud has all that was written here. The client answers that in its turn, after all
 * that it was asked before; so this page counts its own writes, and asks the client once for those of
 * earlier pages.
 */
import { waitForPendingWrites } from 'firebase/firestore'
import { countUnsent } from './document-writes'
import { database } from './documents'

let earlier: Promise<void> | undefined

export async function untilSent(): Promise<void> {
  earlier ??= waitForPendingWrites(database)
  earlier.catch(() => {
    earlier = undefined
  })
  await earlier
  if (countUnsent() > 0) await waitForPendingWrites(database)
}
