import type { DeviceLocale } from './device-locale-types'

/** Some systems report what is no language tag, such as "en-US@posix". */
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
  // Browsers never name the script: "zh-TW" has to be understood as traditional Chinese.
  return {
    languageCode: reported.language,
    scriptCode: reported.maximize().script,
    countryCode: reported.region,
  }
}
