import { useEffect, useEffectEvent } from 'react'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import { useAppSelector } from '#/store/hooks'

/** Opens Home if the person is signed in and not a guest, or as soon as a guest has signed up. */
export function useHomeWhenSignedUp(): void {
  const isSignedUp = useAppSelector(({ user }) => user.profile?.isAnonymous === false)
  const navigateToHome = useNavigateToHome()
  const goHome = useEffectEvent(() => navigateToHome({ shouldRefresh: false }))
  useEffect(() => {
    if (isSignedUp) goHome()
  }, [isSignedUp])
}
