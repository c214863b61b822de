export interface Device {
  /** The app only knows two systems. A browser counts as iOS. */
  system: 'ios' | 'android'
  isWeb: boolean
  osName: string
  osVersion: string
  model: string
  /** Two numbers, such as "4.12". */
  appVersion: string
  isTablet: boolean
  /** The onboarding only shows videos where they play smoothly. */
  canPlayOnboardingVideos: boolean
  /** API level 31 or above, which is required for alarms with their own sound. */
  isAndroidSDKHigherThan31: boolean
}
