import { useEffect } from 'react'
import { onAppForeground } from '#/platform/app-state'
import { inBackground } from '#/platform/background'
import { setBadge } from '#/platform/badge'
import { mayRestart } from '#/platform/restart-hold'
import { kvStorage } from '#/platform/storage'
import { restartApp } from '#/platform/updates'
import { takeWidgetChange } from '#/platform/widgets'
import { USER_PROFILE_STORAGE_KEY } from '#/store/cache-keys'
import type { AppDispatch, AppStore } from '#/store/create-store'
import { useAppStore } from '#/store/hooks'
import { isAppForegroundUpdated } from '#/store/slices/app-state'
import { shouldRefreshHomeTabUpdated } from '#/store/slices/navigation'
import { isOutdated } from './outdated-run'

async function takeUpWidgetChange(dispatch: AppDispatch): Promise<void> {
  if (await takeWidgetChange()) dispatch(shouldRefreshHomeTabUpdated(true))
}

/** Signing up here would end the other tab's session, and a guest can never sign in again. */
const hasOtherTabSignedIn = ({ getState }: AppStore): boolean =>
  !getState().user.profile && kvStorage.getString(USER_PROFILE_STORAGE_KEY) !== undefined

function comeBack(store: AppStore): void {
  inBackground(setBadge(0), 'setBadge')
  if (hasOtherTabSignedIn(store) || (isOutdated() && mayRestart()))
    inBackground(restartApp(), 'restartApp')
  inBackground(takeUpWidgetChange(store.dispatch), 'takeUpWidgetChange')
}

export function useForeground(): void {
  const store = useAppStore()
  // Two windows can be side by side, so that neither of them comes to the front.
  useEffect(() => {
    const join = () => hasOtherTabSignedIn(store) && inBackground(restartApp(), 'restartApp')
    globalThis.addEventListener?.('storage', join)
    return () => globalThis.removeEventListener?.('storage', join)
  }, [store])
  useEffect(
    () =>
      onAppForeground(inFront => {
        if (inFront) comeBack(store)
        store.dispatch(isAppForegroundUpdated(inFront))
      }),
    [store],
  )
}
