/** Which accounts have been used on this phone, so that the sign-in screen can say how. */
import { safeParseJSON } from '#/domain/json'
import { kvStorage } from '#/platform/storage'

interface Entry {
  userUid: string
  /** Milliseconds since 1970. */
  updatedAt: number
}

export const SIGN_IN_HISTORY_KEY = 'signInHistory'
const KEPT_ENTRIES = 10

let entries = safeParseJSON<Entry[]>(kvStorage.getString(SIGN_IN_HISTORY_KEY)) ?? []

const save = (): void => kvStorage.set(SIGN_IN_HISTORY_KEY, JSON.stringify(entries))

export const signInHistory = {
  /** Newest first, each once. */
  listUserUids: (): string[] => entries.map(({ userUid }) => userUid),

  add(userUid: string): void {
    const others = entries.filter(entry => entry.userUid !== userUid)
    entries = [{ userUid, updatedAt: Date.now() }, ...others].slice(0, KEPT_ENTRIES)
    save()
  },

  remove(userUid: string): void {
    entries = entries.filter(entry => entry.userUid !== userUid)
    save()
  },
}
