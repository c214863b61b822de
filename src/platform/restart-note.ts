/**
 * After the app has restarted itself, a phone still reports the link and the message that
 * originally launched it. This note keeps them from being opened again.
 */
import { kvStorage } from './storage'

const KEY = 'hasRestarted'

export const hasRestarted: boolean = kvStorage.getBoolean(KEY) ?? false
kvStorage.delete(KEY)

export const noteRestart = (): void => kvStorage.set(KEY, true)
