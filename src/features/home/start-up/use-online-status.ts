import { useEffect } from 'react'
import { reportError } from '#/platform/diagnostics'
import {
  onPresenceConnection,
  serverTime,
  setPresence,
  setPresenceOnDisconnect,
} from '#/platform/presence'
import { useAppSelector } from '#/store/hooks'

const DELAY = 7_000

async function appear(path: string): Promise<void> {
  // First the promise: whoever is shown as online is also shown as gone.
  await setPresenceOnDisconnect(path, { state: 'offline', lastChanged: serverTime() })
  await setPresence(path, { state: 'online', lastChanged: serverTime() })
}

/** Shows others that the person is here, as long as they are. */
export function useOnlineStatus(): void {
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  useEffect(() => {
    if (!userUid) return
    let stop = () => {}
    const timer = setTimeout(() => {
      stop = onPresenceConnection(isConnected => {
        if (isConnected)
          appear(`/status/${userUid}`).catch(error => reportError(error, 'useOnlineStatus'))
      })
    }, DELAY)
    return () => {
      clearTimeout(timer)
      stop()
    }
  }, [userUid])
}
