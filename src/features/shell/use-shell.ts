import { useEffect } from 'react'
import { inBackground } from '#/platform/background'
import { afterInteractions } from '#/platform/schedule'
import type { AppStore } from '#/store/create-store'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { handleMessagingOnQuitState } from './open-push'
import { isShownAround, openPagePlaces } from './page-places'
import {
  useAppTrackingTransparency,
  useDidomi,
  useInternetDisconnected,
  useTrackingIOSWidgetConfigs,
} from './start-up-requests'
import { openLaunchUrl, useDeepLinks } from './use-deep-links'

/** The system keeps returning the launch link, which must not open again after a sign-in. */
let isLaunchHandled = false

function openWhatStartedTheApp(store: AppStore): void {
  if (isLaunchHandled) return
  isLaunchHandled = true
  inBackground(openLaunchUrl(store), 'openLaunchUrl')
  inBackground(handleMessagingOnQuitState(), 'handleMessagingOnQuitState')
}

/** Runs links, messages and permission requests while the main tabs are mounted. */
export function useShell(): void {
  const store = useAppStore()
  const isBusy = useAppSelector(isShownAround)
  useEffect(() => {
    if (isBusy) return
    openPagePlaces(store)
    afterInteractions(() => openWhatStartedTheApp(store))
  }, [store, isBusy])
  useDeepLinks()
  useInternetDisconnected()
  useAppTrackingTransparency()
  useDidomi()
  useTrackingIOSWidgetConfigs()
}
