import { useEffect } from 'react'
import { inBackground } from '#/platform/background'
import { untilLoaded } from '#/services/until-loaded'
import { useAppSelector } from '#/store/hooks'

const DELAY = 7_000

/** Shows others that the person is here, as long as they are. */
export function useOnlineStatus(): void {
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  useEffect(() => {
    if (!userUid) return
    let isHere = true
    let stop = () => {}
    const begin = async () => {
      // With a client of its own, which the first table need not wait for.
      const { stayOnline } = await untilLoaded(() => import('./stay-online'))
      if (isHere) stop = stayOnline(userUid)
    }
    const timer = setTimeout(() => inBackground(begin(), 'useOnlineStatus'), DELAY)
    return () => {
      isHere = false
      clearTimeout(timer)
      stop()
    }
  }, [userUid])
}
