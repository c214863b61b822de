/** Properties of the device that do not change while the app runs. */
import { webAppVersion } from './app-version'
import type { Device } from './device-types'

export const device: Device = {
  system: 'ios',
  isWeb: true,
  osName: 'web',
  osVersion: '',
  model: globalThis.navigator?.userAgent ?? '',
  appVersion: webAppVersion,
  isTablet: false,
  // Offline, a browser only has the still images of the videos.
  get canPlayOnboardingVideos() {
    return navigator.onLine
  },
  isAndroidSDKHigherThan31: false,
}

/** Browsers do not reveal their IP address. */
export const getIpAddress = async (): Promise<string> => ''
