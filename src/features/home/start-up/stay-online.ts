import { reportError } from '#/platform/diagnostics'
import {
  onPresenceConnection,
  serverTime,
  setPresence,
  setPresenceOnDisconnect,
} from '#/platform/presence'

async function appear(path: string): Promise<void> {
  // First the promise: whoever is shown as online is also shown as gone.
  await setPresenceOnDisconnect(path, { state: 'offline', lastChanged: serverTime() })
  await setPresence(path, { state: 'online', lastChanged: serverTime() })
}

/** Shows the person as online until the returned function is called or the connection ends. */
export const stayOnline = (userUid: string): (() => void) =>
  onPresenceConnection(isConnected => {
    if (isConnected)
      appear(`/status/${userUid}`).catch(error => reportError(error, 'useOnlineStatus'))
  })
