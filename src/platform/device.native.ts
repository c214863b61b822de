import { nativeApplicationVersion } from 'expo-application'
import { DeviceType, deviceType, modelName, osName, osVersion, platformApiLevel } from 'expo-device'
import { getIpAddressAsync } from 'expo-network'
import { Platform } from 'react-native'
import { webAppVersion } from './app-version'
import type { Device } from './device-types'

const isAndroid = Platform.OS === 'android'
const isAndroidSDKHigherThan31 = isAndroid && (platformApiLevel ?? 0) >= 31

export const device: Device = {
  system: isAndroid ? 'android' : 'ios',
  isWeb: false,
  osName: osName ?? '',
  osVersion: osVersion ?? '',
  model: modelName ?? '',
  appVersion: nativeApplicationVersion ?? webAppVersion,
  isTablet: deviceType === DeviceType.TABLET,
  canPlayOnboardingVideos: !isAndroid || isAndroidSDKHigherThan31,
  isAndroidSDKHigherThan31,
}

export const getIpAddress = (): Promise<string> => getIpAddressAsync()
