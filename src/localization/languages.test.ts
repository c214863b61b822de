import { afterEach, expect, test, vi } from 'vitest'
import { Language } from '#/domain/language'
import type { DeviceLocale } from '#/platform/device-locale-types'
import {
  getDateFormatByCountry,
  getDeviceCountry,
  getDeviceLanguage,
  parseAmplitudeCountry,
  parseLanguage,
} from './languages'

let device: DeviceLocale = {}
vi.mock('#/platform/device-locale', () => ({ getDeviceLocale: () => device }))
afterEach(() => {
  device = {}
})

test.each([
  [{ languageCode: 'ko', countryCode: 'KR' }, Language.KO, 'KR'],
  [{ languageCode: 'zh', scriptCode: 'Hant', countryCode: 'TW' }, Language.ZH_Hant, 'ETC'],
  [{ languageCode: 'zh', countryCode: 'TW' }, Language.ZH_Hans, 'ETC'],
  [{ languageCode: 'pt', scriptCode: 'Latn', countryCode: 'BR' }, Language.PT, 'ETC'],
  [{ languageCode: 'ru', countryCode: 'US' }, Language.EN, 'US'],
  [{}, Language.EN, 'ETC'],
] as const)('the locale of a device that reports %o', (reported, language, country) => {
  device = reported
  expect([getDeviceLanguage(), getDeviceCountry()]).toEqual([language, country])
})

test('codes and country names are matched exactly', () => {
  expect(['zh-Hant', 'pt-BR', 'EN', '', undefined].map(parseLanguage)).toEqual([
    Language.ZH_Hant,
    Language.EN,
    Language.EN,
    Language.EN,
    Language.EN,
  ])
  expect(
    ['South Korea', 'Ivory Coast', 'south korea', undefined].map(parseAmplitudeCountry),
  ).toEqual(['KR', 'CI', 'ETC', 'ETC'])
})

test('the parts of a birth date follow the order of the country', () => {
  const orderIn = (countryCode: string, language: Language) => {
    device = { countryCode }
    return getDateFormatByCountry(language)
  }
  expect(orderIn('KR', Language.KO)).toBe('YMD')
  expect(orderIn('US', Language.EN)).toBe('MDY')
  expect(orderIn('FR', Language.FR)).toBe('DMY')
  expect(orderIn('TH', Language.TH)).toBe('YMD')
})
