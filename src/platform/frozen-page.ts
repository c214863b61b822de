/**
 * A browser may keep a page that was left, frozen, and show it again when its person goes back.
 * WebKit freezes it in the middle of what it stores, which then locks the storage for all later pages:
 * nothing that is ticked off there would reach the cloud. So such a page stores nothing any more. What
 * is lost by that waits in `kept-writes.ts`, also for the page itself when it returns, since the cloud
 * client has ended with its first farewell.
 */
import { areRestartsHeld } from './restart-hold'
import { restartApp } from './updates'

const running = new Set<IDBTransaction>()
let isFrozen = false
let wasFrozen = false

/** What is written from then on has to wait for the next start. */
export const hasClientEnded = (): boolean => wasFrozen

function freeze({ persisted }: PageTransitionEvent): void {
  if (!persisted) return
  isFrozen = true
  wasFrozen = true
  for (const transaction of running)
    try {
      transaction.abort()
    } catch {
      // It is being committed, and so ends by itself.
    }
}

function restartWhenFree(): void {
  if (areRestartsHeld()) setTimeout(restartWhenFree, 1_000)
  else void restartApp()
}

function thaw({ persisted }: PageTransitionEvent): void {
  if (!persisted) return
  isFrozen = false
  restartWhenFree()
}

/** To be called before any client starts. */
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
