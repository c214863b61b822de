/** What the app tells and asks in the first seconds with a person's home. */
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

/** Where the person has answered the consent service, its string says so in the third place. */
async function askForTracking(): Promise<void> {
  const { consentString } = await consent.userStatus()
  if (consentString[2] === 'Y') return
  if ((await getTrackingStatus()) === 'not-determined') await requestTracking()
}

/** From the second day on, iOS asks whether the person may be followed across apps. */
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

/** The consent service shows its own screens, once the person knows their way around. */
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
