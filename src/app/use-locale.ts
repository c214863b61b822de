import { useSetAtom } from 'jotai'
import { useEffect } from 'react'
import { core } from '#/data/core'
import type { UserProfile } from '#/domain/people/user-profile'
import { countryAtom, languageAtom } from '#/localization/atoms'
import { getSettledLanguage } from '#/localization/language-choice'
import { parseAmplitudeCountry } from '#/localization/languages'
import { changeLanguage } from '#/localization/translation'
import { isInFront, onAppForeground } from '#/platform/app-state'
import { inBackground } from '#/platform/background'
import { device } from '#/platform/device'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { countryInitialized, languageInitialized } from '#/store/slices/locale'
import { userProfileFetched } from '#/store/slices/user'
import { store } from '#/store/store'

type LocaleFields = Pick<UserProfile, 'language' | 'timezoneOffset'>

/**
 * The profile's listener ignores these fields, so that two devices do not overwrite each other
 * forever. The store is therefore updated here. A failed write is repeated at the next start.
 */
function saveToProfile(changes: Pick<UserProfile, 'userUid'> & Partial<LocaleFields>): void {
  inBackground(core.user.updatePartial(changes), 'useLocale')
  const { profile } = store.getState().user
  if (profile?.userUid === changes.userUid)
    store.dispatch(userProfileFetched(profile.copyWith(changes)))
}

/**
 * Phones determine the time zone, because people carry them. Browsers and tablets report theirs
 * only if the person has no phone.
 */
async function mayTellTimeZone(userUid: string): Promise<boolean> {
  if (!device.isWeb && !device.isTablet) return true
  return !(await core.pushToken.hasPhone(userUid).catch(() => true))
}

/** Determines the language and country, and stores them with the time zone in the profile. */
export function useLocale(): void {
  const dispatch = useAppDispatch()
  const setLanguage = useSetAtom(languageAtom)
  const setCountry = useSetAtom(countryAtom)
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  const profileLanguage = useAppSelector(({ user }) => user.profile?.language)
  const profileOffset = useAppSelector(({ user }) => user.profile?.timezoneOffset)

  // Must not depend on the profile's country, which reads back as ETC for most countries. Each
  // write would trigger the next.
  useEffect(() => {
    if (!userUid) return
    core.functions.getUserCountry().then(
      name => {
        if (!name) return
        const country = parseAmplitudeCountry(name)
        setCountry(country)
        dispatch(countryInitialized(country))
        const { profile } = store.getState().user
        if (profile?.userUid === userUid && profile.country !== country)
          inBackground(core.user.updatePartial({ userUid, country }), 'useLocale')
      },
      () => {}, // The device's country stays until the next start.
    )
  }, [userUid, setCountry, dispatch])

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
    if (!userUid || timezoneOffset === profileOffset) return
    // In the background, the app can be on a computer that the person has left behind.
    const tell = async () => {
      if (!isInFront() || !(await mayTellTimeZone(userUid))) return
      saveToProfile({ userUid, timezoneOffset })
      await core.pushToken.registerAgain()
    }
    const tellNow = () => inBackground(tell(), 'useLocale')
    tellNow()
    return onAppForeground(tellNow)
  }, [userUid, profileOffset])
}
