/** The first of the user's preferred languages, as reported by the device. */
export interface DeviceLocale {
  languageCode?: string
  scriptCode?: string
  countryCode?: string
}
