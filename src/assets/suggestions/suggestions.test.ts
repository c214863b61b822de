/*
 * Checks the themed ideas, the long counsel lists and the first routines against exact counts, so
 * that a lost or added row shows up. German represents the languages without a catalogue of their
 * own, next to Korean, English and Japanese. The interface language is state that the tests share,
 * so it goes back to English after each one.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { getConstantAssets } from '#/assets/constants'
import { Language } from '#/domain/language'
import { changeLanguage } from '#/localization/translation'
import { getRoutineCategoryKey } from './counsel'
import { getCounselOnboardingRoutines } from './counsel-catalogues'
import { getExperimentCounselOnboardingRoutines } from './first-routines'
import { getRecommendRoutines } from './themed'

// The real module reads storage and the system's colour scheme on import, while the themed
// catalogue needs only this one colour.
vi.mock('#/assets/theme', () => ({ colors: { pastelColor4: '#CDDCF8' } }))
afterEach(() => changeLanguage(Language.EN))

const TIMES = ['morning', 'day', 'night']
/**
 * Counts follow the order of the kinds: ['day', 'night', 'day'] tallied by TIMES gives [0, 2, 1].
 */
const tally = (values: unknown[], kinds: unknown[]) =>
  kinds.map(kind => values.filter(value => value === kind).length)

test.each([
  [Language.KO, 4, 23],
  [Language.EN, 4, 23],
  [Language.JA, 4, 23],
  [Language.DE, 3, 22],
])(
  'the themed ideas in %s are complete and fit the routine form',
  async (language, money, popular) => {
    // The German titles come from t, so the language has to be set before the catalogue is built.
    await changeLanguage(language)
    const { CATEGORIES, ROUTINES_LIST } = getRecommendRoutines(language)
    const groups = CATEGORIES.map(({ key }) => ROUTINES_LIST[key])
    const all = groups.flat()
    expect(groups.map(group => group.length)).toEqual([17, 18, 8, 7, 13, money])
    expect(
      tally(
        all.map(item => item.badge),
        ['popular', 'recommend'],
      ),
    ).toEqual([popular, 6])
    expect(new Set(all.map(item => item.id)).size).toBe(all.length)
    expect(new Set(all.map(item => item.title)).size).toBe(all.length)

    const known = getConstantAssets().CATEGORY.map(({ name }) => name)
    for (const { title, category } of all) {
      expect(title).toMatch(/^\p{Extended_Pictographic}\S*\s./u)
      expect(known).toContain(category)
    }
    for (const group of groups) {
      // Morning, day and night become 0, 1 and 2, so the sorted copy is equal only if no idea
      // stands after one for a later time.
      const times = group.map(({ time }) => TIMES.indexOf(time))
      expect(times).toEqual([...times].sort())
    }
  },
)

test('fixed catalogues never change, translated ones follow the interface language', async () => {
  const english = getRecommendRoutines('en')
  await changeLanguage(Language.KO)
  expect(getRecommendRoutines('en')).toBe(english)
  // Codes are matched exactly. 'EN' is not a fixed language, so its catalogue takes the Korean of
  // the interface and the colour of the mocked theme.
  expect(getRecommendRoutines('EN').CATEGORIES[1]).toMatchObject({
    title: '셀프케어',
    color: '#CDDCF8',
  })
})

test.each([
  ['ko', [11, 11, 11, 11, 12, 12], [34, 13, 21], [33, 15, 14, 4, 2], 17],
  ['en', [12, 11, 11, 11, 12, 11], [36, 12, 20], [30, 19, 14, 3, 2], 7],
  ['ja', [12, 11, 11, 11, 11, 12], [36, 13, 19], [30, 16, 17, 3, 2], 9],
  ['de', [11, 11, 10, 11, 12, 11], [34, 12, 20], [30, 17, 14, 3, 2], 7],
])('the long lists in %s are complete', (language, sizes, times, categories, occasions) => {
  const groups = Object.values(getCounselOnboardingRoutines(language))
  const all = groups.flat()
  expect(groups.map(group => group.length)).toEqual(sizes)
  // The times add up to the length of the list, 34 + 13 + 21 = 68 for Korean, so a row with an
  // unknown time would lower the sum. The same holds for the categories below.
  expect(
    tally(
      all.map(row => row.time),
      TIMES,
    ),
  ).toEqual(times)
  expect(
    tally(
      all.map(row => row.category_key),
      ['health', 'life', 'self-care', 'self-improvement', 'finance'],
    ),
  ).toEqual(categories)
  expect(all.filter(row => row.occasion)).toHaveLength(occasions)
})

test('the first routines are numbered by theme and differ in a few rows by language', () => {
  const korean = getExperimentCounselOnboardingRoutines('ko')
  expect(Object.keys(korean)).toEqual(Object.values(getRoutineCategoryKey()))
  expect(korean.morning[3]).toMatchObject({
    type_key: 'morning',
    order: '4',
    title: '🙂 Put on sunscreen',
    occasion: 'After skincare',
    category_title: 'Self-care',
  })
  const koreanRows = Object.values(korean).flat()
  // Rows are compared by position, so one inserted row would make later ones differ too.
  const differing = (language: string) =>
    Object.values(getExperimentCounselOnboardingRoutines(language))
      .flat()
      .filter((row, index) => JSON.stringify(row) !== JSON.stringify(koreanRows[index]))
      .map(row => row.emoji)
  expect(koreanRows).toHaveLength(37)
  expect(differing('ja')).toEqual(['🙏'])
  expect(differing('en')).toEqual(['🧹', '💦', '🥗'])
  expect(differing('fr')).toEqual(differing('en'))
})
