import { Language } from '#/domain/language'
import { getDeviceLanguage } from '#/localization/languages'
import { commonImages } from './images'
import { enImages, enVideos } from './media-en'
import { frImages } from './media-fr'
import { idImages } from './media-id'
import { jaImages, jaVideos } from './media-ja'
import { koImages, koVideos } from './media-ko'
import { suggestions } from './suggestions'

export const koResources = { ...commonImages, ...koImages, ...koVideos, ...suggestions }
export const jaResources = { ...commonImages, ...jaImages, ...jaVideos, ...suggestions }
export const enResources = { ...commonImages, ...enImages, ...enVideos, ...suggestions }
const frResources = { ...commonImages, ...frImages, ...suggestions }
const idResources = { ...commonImages, ...idImages, ...suggestions }
const globalResources = { ...commonImages, ...enImages, ...suggestions }

/** What every bundle holds, whatever its language. */
export type Resources = typeof frResources

const bundles: Partial<Record<Language, Resources>> = {
  [Language.KO]: koResources,
  [Language.JA]: jaResources,
  [Language.EN]: enResources,
  [Language.FR]: frResources,
  [Language.ID]: idResources,
}

export const getChangeResource = (language: Language): Resources =>
  bundles[language] ?? globalResources

export const getCurrent = (): Resources => getChangeResource(getDeviceLanguage())

/**
 * The bundle of the device's language, for pictures that are the same everywhere. Pictures with
 * words in them follow the language chosen in the app: take them from `getChangeResource`.
 */
export const resourceRef = { current: getCurrent() }

/** The theme keys of the first suggestions, each mapped to itself, in their order. */
export const getRoutineCategoryKey = (): Record<string, string> =>
  Object.fromEntries(
    Object.values(koResources.getCounselOnboardingRoutines(Language.KO))
      .flat()
      .map(({ type_key }) => [type_key, type_key]),
  )
