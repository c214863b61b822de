/*
 * Looks up the installation's deferred link once per mount, after interactions have finished, and
 * reads an event name from it. A missing link is read as empty text, and without an event name
 * nothing is tracked.
 */
import { useEffect } from 'react'
import { readDynamicLink } from '#/domain/people/invitation-link'
import { inBackground } from '#/platform/background'
import { fetchDeferredAppLink } from '#/platform/providers/sdks'
import { afterInteractions } from '#/platform/schedule'
import { trackEvent } from '#/services/analytics'

export async function trackAdvertisement(): Promise<void> {
  const { eventName } = readDynamicLink((await fetchDeferredAppLink()) ?? '')
  if (eventName) trackEvent({ eventName })
}

/** Reports the analytics event that the advertisement for this installation names, if any. */
export function useAppLink(): void {
  useEffect(() => afterInteractions(() => inBackground(trackAdvertisement(), 'useAppLink')), [])
}
