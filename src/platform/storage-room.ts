/**
 * The browser's document client needs local storage for every write, and fails for good at the first
 * refusal. So some room is always kept free, at the cost of what the cloud can bring again.
 */
import { engine } from './storage-engine'

const PROBE_KEY = 'room-probe'
const PROBE = ' '.repeat(20_000)

let spareKeys: readonly string[] = []
let tellFull = (): void => {}

function hasRoom(): boolean {
  try {
    engine.set(PROBE_KEY, PROBE)
    engine.remove(PROBE_KEY)
    return true
  } catch {
    return false
  }
}

/** Drops the spare keys when room is short; returns whether there is some now. */
export function makeRoom(): boolean {
  if (typeof localStorage === 'undefined' || hasRoom()) return true
  for (const key of spareKeys) engine.remove(key)
  return hasRoom()
}

export function makeRoomForWrite(): void {
  if (!makeRoom()) tellFull()
}

/** Names the keys that may go, and who hears of a write for which even that makes no room. */
export function watchRoom(keys: readonly string[], onFull: () => void): void {
  spareKeys = keys
  tellFull = onFull
  makeRoom()
}
