import { expect, test, vi } from 'vitest'
import { core } from '#/data/core'
import { signInAnonymously } from '#/platform/accounts'
import { getAdvertisingIds } from '#/platform/tracking'
import { keepAttributionProfile } from './identity'

vi.mock('#/platform/tracking')

test('writes the attribution profile only when its advertising ids change', async () => {
  const { uid } = (await signInAnonymously()).user
  const write = vi.spyOn(core.airbridgeProfile, 'set')
  const launchWith = (idfa: string) => {
    vi.mocked(getAdvertisingIds).mockResolvedValue({ idfa, ifv: 'vendor' })
    return keepAttributionProfile('device', uid)
  }

  await launchWith('')
  await launchWith('')
  expect(write).toHaveBeenCalledTimes(1)

  await launchWith('allowed')
  const stored = await core.airbridgeProfile.get(uid)
  expect(stored).toMatchObject({ idfa: 'allowed', ifv: 'vendor', GAID: '', packageName: '' })
})
