/**
 * The browser's document client needs local storage for every write, and fails for good at the first
 * refusal. So some room is always kept free, at the cost of what the cloud can bring again.
 */
import { engine } from './storage-engine'

const CLIENT_PREFIX = 'firestore_'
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

/** The probe is slow, and the room that it finds is enough for all writes of one turn. */
let hasProbedInTurn = false

export function makeRoomForWrite(): void {
  if (hasProbedInTurn) return
  hasProbedInTurn = true
  queueMicrotask(() => {
    hasProbedInTurn = false
  })
  if (!makeRoom()) tellFull()
}

/** The client also notes every query there, at moments of its own choosing. */
function makeRoomForClient(): void {
  if (typeof Storage === 'undefined') return
  const { setItem } = Storage.prototype
  Storage.prototype.setItem = function (key, value) {
    try {
      setItem.call(this, key, value)
    } catch (error) {
      if (!key.startsWith(CLIENT_PREFIX)) throw error
      makeRoom()
      setItem.call(this, key, value)
    }
  }
}

/** Names the keys that may go, and who hears of a write for which even that makes no room. */
export function watchRoom(keys: readonly string[], onFull: () => void): void {
  spareKeys = keys
  tellFull = onFull
  makeRoomForClient()
  makeRoom()
}
