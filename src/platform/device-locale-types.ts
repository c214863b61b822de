/** The first of the languages that the person prefers, as the device reports it. */
export interface DeviceLocale {
  languageCode?: string
  scriptCode?: string
  countryCode?: string
}
