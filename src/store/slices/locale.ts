/*
 * Keeps a language and a country that start with the device's values and are replaced separately
 * by two actions.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { Language } from '#/domain/language'
import type { Country } from '#/domain/people/country'
import { getDeviceCountry, getDeviceLanguage } from '#/localization/languages'

/** The locale for workers. Screens read an atom instead. */
const localeSlice = createSlice({
  name: 'locale',
  // A function, so the device is asked when the initial state is needed and not already at import.
  initialState: () => ({ language: getDeviceLanguage(), country: getDeviceCountry() }),
  reducers: {
    languageInitialized: (state, { payload }: PayloadAction<Language>) => {
      state.language = payload
    },
    countryInitialized: (state, { payload }: PayloadAction<Country>) => {
      state.country = payload
    },
  },
})

export const { languageInitialized, countryInitialized } = localeSlice.actions
export const localeReducer = localeSlice.reducer
