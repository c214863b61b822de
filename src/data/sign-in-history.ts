/** Which accounts have been used on this phone, so that the sign-in screen can say how. */
import { safeParseJSON } from '#/domain/json'
import { kvStorage } from '#/platform/storage'

interface Entry {
  userUid: string
  /** Milliseconds since 1970. */
  updatedAt: number
}

const HISTORY_KEY = 'signInHistory'
const KEPT_ENTRIES = 10

// Held in memory as well, because signing out empties the phone's storage.
let entries = safeParseJSON<Entry[]>(kvStorage.getString(HISTORY_KEY)) ?? []

export const signInHistory = {
  /** Newest first, each once. */
  listUserUids: (): string[] => entries.map(({ userUid }) => userUid),

  add(userUid: string): void {
    const others = entries.filter(entry => entry.userUid !== userUid)
    entries = [{ userUid, updatedAt: Date.now() }, ...others].slice(0, KEPT_ENTRIES)
    signInHistory.save()
  },

  remove(userUid: string): void {
    entries = entries.filter(entry => entry.userUid !== userUid)
    signInHistory.save()
  },

  save: (): void => kvStorage.set(HISTORY_KEY, JSON.stringify(entries)),
}
