import { atom } from 'jotai'
import { getFontFamily } from '#/domain/font-family'
import { getDeviceCountry, getDeviceLanguage } from './languages'

/** These start with the device's settings. `useLocale` sets them at launch. */
export const languageAtom = atom(getDeviceLanguage())
export const countryAtom = atom(getDeviceCountry())
export const fontFamilyAtom = atom(get => getFontFamily(get(languageAtom)))
