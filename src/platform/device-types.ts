export interface Device {
  /** The app knows two systems; a browser takes the iOS way. */
  system: 'ios' | 'android'
  isWeb: boolean
  osName: string
  osVersion: string
  model: string
  /** Two numbers joined by a point, such as "4.12". */
  appVersion: string
  isTablet: boolean
  /** The onboarding shows moving pictures only where they play smoothly. */
  canPlayOnboardingVideos: boolean
  /** Alarms with a sound of their own: API level 31 and above. */
  isAndroidSDKHigherThan31: boolean
}
