import type { DeviceLocale } from './device-locale-types'

export function getDeviceLocale(): DeviceLocale {
  const tag = globalThis.navigator?.language ?? Intl.DateTimeFormat().resolvedOptions().locale
  const reported = new Intl.Locale(tag)
  // Browsers never name the script: "zh-TW" has to be understood as traditional Chinese.
  return {
    languageCode: reported.language,
    scriptCode: reported.maximize().script,
    countryCode: reported.region,
  }
}
