import { useEffect, useState } from 'react'
import { core } from '#/data/core'
import { inBackground } from '#/platform/background'
import { hideLaunchSplash } from '#/platform/launch-splash'
import { remoteConfigRepository } from '#/services/remote-config'
import { useAppSelector } from '#/store/hooks'
import { store } from '#/store/store'
import { introduceToServices } from './identity'
import { loadRemoteSettings } from './remote-settings'
import { acceptProfile, endSession, followSession } from './session'
import { tellAccountIsDeleted } from './tell-account-is-deleted'

/**
 * Runs the launch, for which the store already has the cached state. `isAuthInitialized` is true
 * once it is known who uses the app. `needUpdate` is true if the installed version is too old.
 */
export function useAppInitializer() {
  const profile = useAppSelector(({ user }) => user.profile)
  const userUid = profile?.userUid
  const [isAuthInitialized, setIsAuthInitialized] = useState(profile !== null)
  const [needUpdate, setNeedUpdate] = useState(false)

  useEffect(() => {
    void loadRemoteSettings(store, () => setNeedUpdate(true))
    const stops = [
      followSession(store, setIsAuthInitialized),
      remoteConfigRepository.listenConfigUpdate(),
    ]
    return () => {
      for (const stop of stops) stop()
    }
  }, [])

  useEffect(() => {
    if (!userUid) return
    return core.user.onGetById(
      changed => acceptProfile(store, changed),
      userUid,
      () => inBackground(endSession(store).then(tellAccountIsDeleted), 'endSession'),
    )
  }, [userUid])

  useEffect(() => {
    if (profile) introduceToServices(profile)
  }, [profile])

  useEffect(() => {
    if (isAuthInitialized) inBackground(hideLaunchSplash(), 'hideLaunchSplash')
  }, [isAuthInitialized])

  return { isAuthInitialized, needUpdate }
}
