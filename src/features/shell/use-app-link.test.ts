/*
 * Checks that an advertisement's link leads to an analytics event only if it names one, with the
 * link lookup and analytics mocked.
 */
import { expect, test, vi } from 'vitest'
import { fetchDeferredAppLink } from '#/platform/providers/sdks'
import { trackEvent } from '#/services/analytics'
import { trackAdvertisement } from './use-app-link'

vi.mock('#/platform/providers/sdks')
vi.mock('#/services/analytics')

test.each([
  ['dayvantor://ad?amp_event=spring%20campaign', [{ eventName: 'spring campaign' }]],
  ['dayvantor://ad?amp_event=', []],
  [null, []],
])('reports the event in the advertisement’s link %j, if any', async (link, events) => {
  // Calls add up across the table's rows, so without this the first row's event would show up in
  // the later ones.
  vi.mocked(trackEvent).mockClear()
  vi.mocked(fetchDeferredAppLink).mockResolvedValue(link)
  await trackAdvertisement()
  expect(vi.mocked(trackEvent).mock.calls.flat()).toEqual(events)
})
