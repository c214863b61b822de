/** Messages and permission requests in the first seconds after Home opens. */
import { useEffect } from 'react'
import { inBackground } from '#/platform/background'
import { consent } from '#/platform/consent'
import { device } from '#/platform/device'
import { onNetworkChange } from '#/platform/network'
import { settings } from '#/platform/settings'
import { getTrackingStatus, requestTracking } from '#/platform/tracking'
import { notifyOffline } from '#/services/network-failure'
import { trackWidgetConfigurations } from '#/services/widget-refresh'
import { useAppSelector } from '#/store/hooks'

const TRACKING_DELAY = 5_000
const CONSENT_DELAY = 10_000
const WIDGETS_DELAY = 10_000

export function useInternetDisconnected(): void {
  useEffect(
    () =>
      onNetworkChange(connected => {
        if (connected === false) notifyOffline()
      }),
    [],
  )
}

/** The third character of the consent string says whether the person has already answered. */
async function askForTracking(): Promise<void> {
  const { consentString } = await consent.userStatus()
  if (consentString[2] === 'Y') return
  if ((await getTrackingStatus()) === 'not-determined') await requestTracking()
}

/** From the second day on, iOS asks for permission to track the person across apps. */
export function useAppTrackingTransparency(): void {
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  const isDue = useAppSelector(({ home, user }) => home.isHomeInitialized && user.dayCount >= 2)
  useEffect(() => {
    if (!isDue || !userUid || device.system !== 'ios') return
    const timer = setTimeout(() => inBackground(askForTracking(), 'askForTracking'), TRACKING_DELAY)
    return () => clearTimeout(timer)
  }, [isDue, userUid])
}

async function startConsent(): Promise<void> {
  await consent.start(settings.keys.didomi)
  await consent.setupUi()
}

/** Shows the consent service's own screens after the tutorial. */
export function useDidomi(): void {
  const hasOnboarded = useAppSelector(({ user }) =>
    Boolean(user.profile?.interactionFlag.habitTableOnboardingComplete),
  )
  useEffect(() => {
    if (!hasOnboarded) return
    const timer = setTimeout(() => inBackground(startConsent(), 'startConsent'), CONSENT_DELAY)
    return () => clearTimeout(timer)
  }, [hasOnboarded])
}

export function useTrackingIOSWidgetConfigs(): void {
  useEffect(() => {
    const timer = setTimeout(
      () => inBackground(trackWidgetConfigurations(), 'trackWidgetConfigurations'),
      WIDGETS_DELAY,
    )
    return () => clearTimeout(timer)
  }, [])
}
