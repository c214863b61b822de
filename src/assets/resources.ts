import { Language } from '#/domain/language'
import { getDeviceLanguage } from '#/localization/languages'
import { commonImages } from './images'
import { enImages, enVideos } from './media-en'
import { frImages } from './media-fr'
import { idImages } from './media-id'
import { jaImages, jaVideos } from './media-ja'
import { koImages, koVideos } from './media-ko'

export const koResources = { ...commonImages, ...koImages, ...koVideos }
export const jaResources = { ...commonImages, ...jaImages, ...jaVideos }
export const enResources = { ...commonImages, ...enImages, ...enVideos }
const frResources = { ...commonImages, ...frImages }
const idResources = { ...commonImages, ...idImages }
const globalResources = { ...commonImages, ...enImages }

/** What the bundles of all languages have in common. */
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

const getCurrent = (): Resources => getChangeResource(getDeviceLanguage())

/**
 * The bundle of the device's language, for pictures without text. Pictures with text follow the
 * language chosen in the app: take them from `getChangeResource`.
 */
export const resourceRef = { current: getCurrent() }
