/**
 * Tabs share one set of copies, and tell each other in local storage which of them they keep up to
 * date. A tab that has crashed goes on saying so, for half an hour: the next one would take its old
 * copies for the cloud's answer.
 */
const PREFIX = 'firestore_clients_'
const LOCK = 'dayvantor-tab'

/** To be called before the client starts. */
export function forgetCrashedTabs(): void {
  const others = Object.keys(localStorage).filter(key => key.startsWith(PREFIX))
  // The browser takes the lock away from a tab that is gone, however it ended.
  void navigator.locks?.request(LOCK, { mode: 'shared' }, async () => {
    const { held = [] } = await navigator.locks.query()
    const isAlone = held.filter(({ name }) => name === LOCK).length === 1
    for (const key of isAlone ? others : []) {
      localStorage.removeItem(key)
      // The client may have read it by now; this is how it hears of a tab that closes.
      const gone = { key, newValue: null, storageArea: localStorage }
      dispatchEvent(new StorageEvent('storage', gone))
    }
    return new Promise(() => {})
  })
}
