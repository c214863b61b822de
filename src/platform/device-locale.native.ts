import { getLocales } from 'expo-localization'
import type { DeviceLocale } from './device-locale-types'

export function getDeviceLocale(): DeviceLocale {
  const [first] = getLocales()
  return {
    languageCode: first.languageCode ?? undefined,
    scriptCode: first.languageScriptCode ?? undefined,
    countryCode: first.regionCode ?? undefined,
  }
}
