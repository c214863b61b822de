/**
 * Browsers can freeze a page that the user leaves, and show it again when they go back. If WebKit
 * freezes it while it stores something, the storage stays locked for all later pages, and their
 * changes never reach the cloud. So a frozen page stops storing anything. Interrupted writes wait
 * in `kept-writes.ts` for the next start. If the page is shown again, its later writes wait there
 * as well, because its cloud client has ended.
 */
import { restartWhenFree } from './updates'

const running = new Set<IDBTransaction>()
let isFrozen = false
let wasFrozen = false

/** Later writes have to wait for the next start. */
export const hasClientEnded = (): boolean => wasFrozen

function freeze({ persisted }: PageTransitionEvent): void {
  if (!persisted) return
  isFrozen = true
  wasFrozen = true
  for (const transaction of running)
    try {
      transaction.abort()
    } catch {
      // It is already being committed, and ends on its own.
    }
}

function thaw({ persisted }: PageTransitionEvent): void {
  if (!persisted) return
  isFrozen = false
  restartWhenFree()
}

/** Call this before any client starts. */
export function freeStorageWhenLeft(): void {
  const { transaction: start } = IDBDatabase.prototype
  IDBDatabase.prototype.transaction = function (...parameters) {
    if (isFrozen) throw new DOMException('The page was left.', 'InvalidStateError')
    const transaction = start.apply(this, parameters)
    running.add(transaction)
    for (const type of ['complete', 'abort'])
      transaction.addEventListener(type, () => running.delete(transaction))
    return transaction
  }
  addEventListener('pagehide', freeze)
  addEventListener('pageshow', thaw)
}
