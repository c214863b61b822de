import type { DeviceLocale } from './device-locale-types'

/** Some systems report invalid language tags, such as "en-US@posix". */
function parseLocale(tag: string): Intl.Locale {
  try {
    return new Intl.Locale(tag)
  } catch {
    return new Intl.Locale('en')
  }
}

export function getDeviceLocale(): DeviceLocale {
  const tag = globalThis.navigator?.language ?? Intl.DateTimeFormat().resolvedOptions().locale
  const reported = parseLocale(tag)
  // Browsers never report the script, so `maximize` has to find traditional Chinese for "zh-TW".
  return {
    languageCode: reported.language,
    scriptCode: reported.maximize().script,
    countryCode: reported.region,
  }
}
