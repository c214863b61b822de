import { findLanguage, Language } from '#/domain/language'
import { type Country, countryByName, parseCountry } from '#/domain/people/country'
import { getDeviceLocale } from '#/platform/device-locale'

export const parseLanguage = (code?: string): Language => findLanguage(code) ?? Language.EN

export function getDeviceLanguage(): Language {
  const { languageCode, scriptCode } = getDeviceLocale()
  if (languageCode === 'zh') return findLanguage(`zh-${scriptCode}`) ?? Language.ZH_Hans
  return parseLanguage(languageCode)
}

/** Distinguishes only Korea, Japan and the United States. The cloud knows the rest. */
export const getDeviceCountry = (): Country => parseCountry(getDeviceLocale().countryCode)

export const parseAmplitudeCountry = (name?: string): Country =>
  new Map<string | undefined, Country>(Object.entries(countryByName)).get(name) ?? 'ETC'

/** The order in which the device's country writes a date, such as `YMD` or `DMY`. */
export function getDateFormatByCountry(language: Language): string {
  const { countryCode } = getDeviceLocale()
  const locale = countryCode ? `${language}-${countryCode}` : language
  const order = new Intl.DateTimeFormat(locale, {
    year: 'numeric',
    month: 'numeric',
    day: 'numeric',
  })
    .format(new Date(1970, 11, 31))
    .replace('1970', 'Y')
    .replace('12', 'M')
    .replace('31', 'D')
    .replace(/[^YMD]/g, '')
  return order.length < 3 ? 'YMD' : order
}
