/** Tracks who is in the app, in a realtime database that notices when a device disconnects. */
import {
  connectDatabaseEmulator,
  goOffline,
  goOnline,
  onDisconnect,
  onValue,
  ref,
  serverTimestamp,
  set,
} from 'firebase/database'
import { presenceDatabase } from './presence-database'
import { settings } from './settings'

if (settings.localCloud) {
  const { host, services } = settings.localCloud
  connectDatabaseEmulator(presenceDatabase, host, services)
}

/** The server's time when it stores the value. */
export const serverTime = serverTimestamp

export const setPresence = (path: string, value: unknown): Promise<void> =>
  set(ref(presenceDatabase, path), value)

/** Resolves once the server has promised to store the value when this device disconnects. */
export const setPresenceOnDisconnect = (path: string, value: unknown): Promise<void> =>
  onDisconnect(ref(presenceDatabase, path)).set(value)

/** Connects until the returned function is called. Then the server stores the promised value. */
export function onPresenceConnection(listener: (connected: boolean) => void): () => void {
  goOnline(presenceDatabase)
  const stop = onValue(ref(presenceDatabase, '.info/connected'), snapshot =>
    listener(snapshot.val() === true),
  )
  return () => {
    stop()
    goOffline(presenceDatabase)
  }
}
