import { getLocales } from 'expo-localization'
import type { DeviceLocale } from './device-locale-types'

export function getDeviceLocale(): DeviceLocale {
  const [first] = getLocales()
  return {
    // Up to Android 14, the `languageCode` of Indonesian is "in".
    languageCode: first.languageTag.split('-')[0],
    scriptCode: first.languageScriptCode ?? undefined,
    countryCode: first.regionCode ?? undefined,
  }
}
