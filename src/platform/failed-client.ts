/**
 * After an internal error, the browser's document client answers nothing until the page restarts.
 * The same happens if WebKit loses the storage of a page in the background.
 */
import { onLog } from 'firebase/app'
import { restartWhenFree } from './updates'

const RESTARTED_AT_KEY = 'client-restarted-at'
const AN_HOUR = 3_600_000

/** At most once an hour, in case the client fails at every start. */
function restart(): void {
  if (Date.now() - Number(sessionStorage.getItem(RESTARTED_AT_KEY)) < AN_HOUR) return
  sessionStorage.setItem(RESTARTED_AT_KEY, String(Date.now()))
  restartWhenFree()
}

/** Call this after the client has loaded, because `onLog` ignores loggers that are created later. */
export const restartAfterFailures = () =>
  // Every later call to a failed client also logs one of these errors.
  onLog(({ message }) => /INTERNAL|IndexedDb/.test(message) && restart(), { level: 'error' })
