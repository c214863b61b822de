/*
 * Checks which bundle a language gets, which file stands for a picture in a given theme and
 * language, how large the videos are, and whether shared texts follow a language change. Theme and
 * device locale are replaced by plain objects. The theme object and the current language are
 * shared by the tests, so a test sets the theme before it looks a picture up and puts the language
 * back when done.
 */
import { readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import { Language } from '#/domain/language'
import { changeLanguage } from '#/localization/translation'
import { getConstantAssets } from './constants'
import { findLocalized } from './find-localized'
import { commonImages } from './images'
import { enResources, getChangeResource, jaResources, koResources } from './resources'
import { getStringAssets } from './strings'

/**
 * Vitest moves `vi.mock` calls above the imports, so what their factories use must be hoisted too.
 * The locale has to be in place early because `resources.ts` computes `resourceRef` while it is
 * being imported.
 */
const device = vi.hoisted(() => ({ languageCode: 'es' }))
const theme = vi.hoisted(() => ({ colors: {}, isLightTheme: true }))
vi.mock('./theme', () => theme)
vi.mock('#/platform/device-locale', () => ({ getDeviceLocale: () => device }))

test('languages without a bundle get the English pictures, without videos', () => {
  const previews = Object.values(Language).map(
    language => getChangeResource(language).conditionCheckPreviewImage,
  )
  // Korean, Japanese, English, French and Indonesian have a picture of their own. The remaining
  // languages share the English one, so they add nothing to the set.
  expect(new Set(previews).size).toBe(5)
  expect(getChangeResource(Language.KO)).toBe(koResources)
  expect(getChangeResource(Language.JA)).toBe(jaResources)
  expect(getChangeResource(Language.DE)).not.toHaveProperty('introFunnelVideoEN1')
  expect(getChangeResource(Language.DE).conditionCheckPreviewImage).toBe(
    enResources.conditionCheckPreviewImage,
  )
})

test('no two names share a file', () => {
  // `findLocalized` is handed only the value of a picture, not its name. Two names with the same
  // value could not be told apart there.
  expect(new Set(Object.values(commonImages)).size).toBe(Object.keys(commonImages).length)
})

test.each([
  ['light', Language.EN, commonImages.toggleImage, 'images/common/toggle-image.png'],
  ['light', Language.KO, commonImages.toggleImage, 'ko-light/toggle-image.png'],
  ['light', Language.DE, commonImages.toggleImage, 'images/common/toggle-image.png'],
  ['dark', Language.DE, commonImages.toggleImage, 'en-dark/toggle-image.png'],
  ['light', Language.JA, jaResources.bookTrackPreviewImage2, 'images/ja/book-track'],
  ['dark', Language.JA, koResources.routineOnboardingVideoJA, 'ja-dark/routine-onboarding-ja.mp4'],
  ['dark', Language.KO, commonImages.streakFire, 'images/common/streak-fire.png'],
])(
  'a picture of the app follows theme and language: %s, %s, %s',
  (name, language, original, file) => {
    theme.isLightTheme = name === 'light'
    expect(findLocalized(original, language)).toContain(file)
  },
)

test('all videos together stay below 3 MB', () => {
  const folder = 'src/assets/resources'
  const sizes = readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.mp4'))
    .map(file => statSync(join(folder, file)).size)
  // Without a start value, `reduce` throws on an empty list, so the test also fails if no video is
  // found.
  expect(sizes.reduce((sum, size) => sum + size)).toBeLessThan(3_000_000)
})

test('shared texts and lists follow the current language', async () => {
  const { GENDER, BADGE_PANEL } = getStringAssets()
  expect(GENDER.OTHERS).toBe('Other')
  expect(BADGE_PANEL.ROUTINE_BADGE.LEVEL6.SUCCESS_CONDITION).toEqual([
    'Green lights 49 days in a row',
    'Journals made 49 days in a row',
  ])
  // Taken in English and read again after the switch, to show that a language change yields new
  // lists and leaves those already handed out untouched.
  const before = getConstantAssets()
  await changeLanguage(Language.KO)
  expect(getConstantAssets().WEEK_DAY_LIST[0]).toEqual({ label: '일', index: 0 })
  expect(before.WEEK_DAY_LIST[6].label).toBe('Sat')
  await changeLanguage(Language.EN)
})
