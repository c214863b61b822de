/**
 * A phone goes on naming the link and the message that launched the app, also after the app has
 * restarted by itself. By then they have been opened.
 */
import { kvStorage } from './storage'

const KEY = 'hasRestarted'

export const hasRestarted: boolean = kvStorage.getBoolean(KEY) ?? false
kvStorage.delete(KEY)

export const noteRestart = (): void => kvStorage.set(KEY, true)
