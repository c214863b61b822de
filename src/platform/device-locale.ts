/** The first of the languages that the person prefers, as the device reports it. */
export interface DeviceLocale {
  languageCode?: string
  scriptCode?: string
  countryCode?: string
}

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
