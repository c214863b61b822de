import { useEffect, useEffectEvent } from 'react'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import { useAppSelector } from '#/store/hooks'

/** Takes a guest home once their account has a way to sign in, and whoever has one already. */
export function useHomeWhenSignedUp(): void {
  const isSignedUp = useAppSelector(({ user }) => user.profile?.isAnonymous === false)
  const navigateToHome = useNavigateToHome()
  const goHome = useEffectEvent(() => navigateToHome({ shouldRefresh: false }))
  useEffect(() => {
    if (isSignedUp) goHome()
  }, [isSignedUp])
}
