import { useSetAtom } from 'jotai'
import { useEffect } from 'react'
import { core } from '#/data/core'
import type { ProfileChanges } from '#/data/profiles'
import { countryAtom, languageAtom } from '#/localization/atoms'
import { getSettledLanguage } from '#/localization/language-choice'
import { parseAmplitudeCountry } from '#/localization/languages'
import { changeLanguage } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { countryInitialized, languageInitialized } from '#/store/slices/locale'

/** A write that fails is reported by its repository and made again at the next start. */
const saveToProfile = (changes: ProfileChanges): void =>
  inBackground(core.user.updatePartial(changes), 'useLocale')

/** Settles the app's language and country, and keeps them in the profile with the time zone. */
export function useLocale(): void {
  const dispatch = useAppDispatch()
  const setLanguage = useSetAtom(languageAtom)
  const setCountry = useSetAtom(countryAtom)
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  const profileCountry = useAppSelector(({ user }) => user.profile?.country)
  const profileLanguage = useAppSelector(({ user }) => user.profile?.language)
  const profileOffset = useAppSelector(({ user }) => user.profile?.timezoneOffset)

  useEffect(() => {
    if (!userUid) return
    core.functions.getUserCountry().then(
      name => {
        const country = parseAmplitudeCountry(name)
        setCountry(country)
        dispatch(countryInitialized(country))
        if (country !== profileCountry) saveToProfile({ userUid, country })
      },
      () => {}, // The device's country stays until the next start.
    )
  }, [userUid, profileCountry, setCountry, dispatch])

  useEffect(() => {
    const language = getSettledLanguage()
    setLanguage(language)
    dispatch(languageInitialized(language))
    changeLanguage(language)
    inBackground(core.auth.setLanguageCode(language), 'setLanguageCode')
    if (userUid && language !== profileLanguage) saveToProfile({ userUid, language })
  }, [userUid, profileLanguage, setLanguage, dispatch])

  useEffect(() => {
    const timezoneOffset = new Date().getTimezoneOffset()
    if (userUid && timezoneOffset !== profileOffset) saveToProfile({ userUid, timezoneOffset })
  }, [userUid, profileOffset])
}
