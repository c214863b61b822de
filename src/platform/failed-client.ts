/**
 * The browser's document client can fail for good while the page stays open: after an internal
 * error it answers nothing, and in the background WebKit can lose its storage. A restart helps.
 */
import { onLog } from 'firebase/app'
import { onAppReturn } from './app-state'
import { readUnsentWrites } from './unsent-writes'
import { restartWhenFree } from './updates'

const RESTARTED_AT_KEY = 'client-restarted-at'
const AN_HOUR = 3_600_000

/** At most once an hour, in case the client fails at every start. */
function restart(): void {
  if (Date.now() - Number(sessionStorage.getItem(RESTARTED_AT_KEY)) < AN_HOUR) return
  sessionStorage.setItem(RESTARTED_AT_KEY, String(Date.now()))
  restartWhenFree()
}

/** Call this after the client has loaded, because `onLog` does not hear later ones. */
export function restartAfterFailures(projectId: string): void {
  // The client logs the error itself, and then another one at every call.
  onLog(({ message }) => message.includes('INTERNAL') && restart(), { level: 'error' })
  onAppReturn(() => void readUnsentWrites(projectId).catch(restart))
}
