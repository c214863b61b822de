/** Facts about the device that do not change while the app runs. */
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
  // A browser keeps the videos' stills for the times without a network, not the videos.
  get canPlayOnboardingVideos() {
    return navigator.onLine
  },
  isAndroidSDKHigherThan31: false,
}

/** A browser does not tell its address. */
export const getIpAddress = async (): Promise<string> => ''
