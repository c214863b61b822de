import { reportError } from '#/platform/diagnostics'
import {
  onPresenceConnection,
  serverTime,
  setPresence,
  setPresenceOnDisconnect,
} from '#/platform/presence'

async function appear(path: string): Promise<void> {
  // Registers the offline status first, so that nobody stays online after losing the connection.
  await setPresenceOnDisconnect(path, { state: 'offline', lastChanged: serverTime() })
  await setPresence(path, { state: 'online', lastChanged: serverTime() })
}

/** Shows the person as online until the returned function is called or the connection ends. */
export const stayOnline = (userUid: string): (() => void) =>
  onPresenceConnection(isConnected => {
    if (isConnected)
      appear(`/status/${userUid}`).catch(error => reportError(error, 'useOnlineStatus'))
  })
