/**
 * All tabs share one document cache, and mark in local storage which queries they keep up to date.
 * The marks of a crashed tab stay for half an hour. Until then, the next tab would take stale
 * cached documents for the cloud's answer.
 */
const PREFIX = 'firestore_clients_'
const LOCK = 'dayvantor-tab'

/** Call this before the client starts. */
export function forgetCrashedTabs(): void {
  const others = Object.keys(localStorage).filter(key => key.startsWith(PREFIX))
  // The browser releases the lock of a closed tab, even after a crash.
  void navigator.locks?.request(LOCK, { mode: 'shared' }, async () => {
    const { held = [] } = await navigator.locks.query()
    const isAlone = held.filter(({ name }) => name === LOCK).length === 1
    for (const key of isAlone ? others : []) {
      localStorage.removeItem(key)
      // The client may have read the key already. This event tells it that the tab has closed.
      const gone = { key, newValue: null, storageArea: localStorage }
      dispatchEvent(new StorageEvent('storage', gone))
    }
    return new Promise(() => {})
  })
}
