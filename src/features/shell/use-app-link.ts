import { useEffect } from 'react'
import { inBackground } from '#/platform/background'
import { installLink } from '#/platform/install-link'
import { afterInteractions } from '#/platform/schedule'
import { trackEvent } from '#/services/analytics'
import { parseAppUrl } from './app-url'

async function trackInstallLink(): Promise<void> {
  const link = await installLink.fetch()
  const eventName = link && parseAppUrl(link)?.query.get('amp_event')
  if (eventName) trackEvent({ eventName })
}

/** The advertisement through which the app was installed may name an event to report. */
export function useAppLink(): void {
  useEffect(() => afterInteractions(() => inBackground(trackInstallLink(), 'trackInstallLink')), [])
}
