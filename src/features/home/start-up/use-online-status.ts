/*
 * Connects the person's presence seven seconds after their user id is known, and disconnects when
 * the id changes or the component unmounts.
 */
import { useEffect } from 'react'
import { inBackground } from '#/platform/background'
import { untilLoaded } from '#/services/until-loaded'
import { useAppSelector } from '#/store/hooks'

const DELAY = 7_000

export function useOnlineStatus(): void {
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  useEffect(() => {
    if (!userUid) return
    let isHere = true
    let stop = () => {}
    const begin = async () => {
      // The presence client loads later, so that the first table does not wait for it.
      const { stayOnline } = await untilLoaded(() => import('./stay-online'))
      if (isHere) stop = stayOnline(userUid)
    }
    const timer = setTimeout(() => inBackground(begin(), 'useOnlineStatus'), DELAY)
    return () => {
      // While the import is pending, stop is still the empty function, so this flag is what keeps
      // begin from connecting afterwards.
      isHere = false
      clearTimeout(timer)
      stop()
    }
  }, [userUid])
}
