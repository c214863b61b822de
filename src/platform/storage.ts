import { reportError } from './diagnostics'
import { engine } from './storage-engine'
import { makeRoom, makeRoomFor } from './storage-room'

function setMakingRoom(key: string, value: string | number | boolean): void {
  try {
    engine.set(key, value)
  } catch {
    makeRoomFor(key, String(value))
    engine.set(key, value)
  }
  makeRoom()
}

/**
 * The device's synchronous key-value store. A full disk must not break the action that wrote: the
 * failure is reported, and the app goes on with its values in memory.
 */
export const kvStorage = {
  set(key: string, value: string | number | boolean): void {
    try {
      // At every start, all caches are written back unchanged.
      if (typeof value === 'string' && value === engine.getString(key)) return
      setMakingRoom(key, value)
    } catch (error) {
      reportError(error, `kvStorage.set ${key}`)
    }
  },
  getString: (key: string): string | undefined => engine.getString(key),
  getNumber: (key: string): number | undefined => engine.getNumber(key),
  getBoolean: (key: string): boolean | undefined => engine.getBoolean(key),
  keys: (prefix: string): string[] => engine.getAllKeys().filter(key => key.startsWith(prefix)),
  delete: (key: string): void => {
    engine.remove(key)
  },
  clearAll: (): void => engine.clearAll(),
}
