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

/** The system names what started the app for as long as it runs: another sign-in repeats nothing. */
let isLaunchHandled = false

function openWhatStartedTheApp(store: AppStore): void {
  if (isLaunchHandled) return
  isLaunchHandled = true
  inBackground(openLaunchUrl(store), 'openLaunchUrl')
  inBackground(handleMessagingOnQuitState(), 'handleMessagingOnQuitState')
}

/** What surrounds the main tabs: it begins when somebody's home shows, and ends with it. */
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
