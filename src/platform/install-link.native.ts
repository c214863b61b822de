import { getInstallReferrerAsync } from 'expo-application'
import { device } from './device'
import { kvStorage } from './storage'

const TAKEN_KEY = 'isInstallLinkTaken'

/**
 * The site sends Android users without the app to its store page with `referrer=LINK`, and the
 * store reports that link at every start. iOS passes nothing through an installation.
 */
export const installLink = {
  async fetch(): Promise<string | null> {
    if (device.system !== 'android' || kvStorage.getBoolean(TAKEN_KEY)) return null
    const referrer = await getInstallReferrerAsync().catch(() => undefined)
    if (referrer === undefined) return null
    kvStorage.set(TAKEN_KEY, true)
    return referrer.startsWith('https://') ? referrer : null
  },
}
