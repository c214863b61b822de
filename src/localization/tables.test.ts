import { expect, test } from 'vitest'
import { Language } from '#/domain/language'
import { isNickname } from '#/domain/people/profile-form'
import { readClockTime } from '#/domain/routines/routine-form'
import { loadTable } from './tables'

const korean = (await loadTable(Language.KO)).texts
const english = (await loadTable(Language.EN)).texts

/** Texts that do not use the same placeholders in every language. */
const leavesPlaceholdersOut = new Set([
  'LONG_MEMO_LIST_NO_MEMO',
  'REQUEST_USER_INFO_SCREEN_DESCRIPTION2',
  'RETROSPECT_PANEL_RETROSPECT_SUBMIT_SUCCESS_MESSAGES1',
  'RETROSPECT_PANEL_RETROSPECT_SUBMIT_SUCCESS_MESSAGES6',
  'ROUTINE_FORM_SCREEN_DEFAULT_ROUTINE_CREATION_SUCCESS_MESSAGES_1',
  'ROUTINE_FORM_SCREEN_MODIFY_RANGE_MODAL_BUTTON_LABEL_SELECTED_DAY',
  'ROUTINE_FORM_SCREEN_SECRET_ROUTINE_CREATION_SUCCESS_MESSAGES_2',
  'ROUTINE_FORM_SCREEN_UPDATE_SUCCESS_TOAST_MESSAGE',
  'TODO_FORM_SCREEN_SECRET_CREATION_SUCCESS_MESSAGES_2',
  'WITHDRAWAL_MODAL_CONTENT1',
])

/** Suggestions, sharing options and units that Korean, or the other languages, do not have. */
const emptyOnPurpose = {
  [Language.KO]:
    /^(ASSETS_COMMON_ERROR_BOUNDARY_PARAGRAPH_2|STRINGS_ROUTINE_TITLE_.*|STRINGS_COUNSEL_ROUTINE_TITLE_.*)$/,
  [Language.EN]:
    /^(ASSETS_COMMON_ERROR_BOUNDARY_PARAGRAPH_2|LONG_MEMO_LIST_UNIT_OF_MEASURE_EMOTION|INVITE_FRIENDS_SCREEN_(SHARE_LINK_ERROR|KAKAOTALK_SHARE_BUTTON|DISCLAIMER_5|INVITE_DESCRIPTION_\d_\d))$/,
}

const findAll = (text: string, pattern: RegExp) =>
  [...new Set([...text.matchAll(pattern)].map(match => match[1]))].sort()
const placeholders = (text: string) => findAll(text, /\{([^{}]+)\}/g)
const tags = (text: string) => findAll(text, /<\/?\s*(\w+)\s*\/?>/g)

const languages = Object.values(Language)

/** Other languages show missing texts in English. `npm run untranslated` lists them. */
test('Korean and English have every text', () => {
  expect(Object.keys(english).sort()).toEqual(Object.keys(korean).sort())
})

test.each(languages)('%s has no empty texts', async language => {
  const { texts } = await loadTable(language)
  const mayBeEmpty = emptyOnPurpose[language === Language.KO ? language : Language.EN]
  expect(Object.keys(texts).filter(key => texts[key] === '' && !mayBeEmpty.test(key))).toEqual([])
})

test.each(languages)("%s: the app's name is not allowed as a nickname", async language => {
  expect(isNickname((await loadTable(language)).texts.COMMON_DAYVANTOR!)).toBe(false)
})

test.each(languages)('%s has unique names for categories and emotions', async language => {
  const texts = { ...english, ...(await loadTable(language)).texts }
  const named = (pattern: RegExp) =>
    Object.keys(texts).flatMap(key => (pattern.test(key) ? [texts[key]] : []))
  const categories = named(/^STRINGS_CATEGORY_/)
  for (const names of [categories, named(/^STRINGS_STRINGS_EMOTION_LIST_/)])
    expect(names).toEqual([...new Set(names)])
  expect(categories).toEqual(
    expect.arrayContaining(named(/^CONSTANTS_TRACK_ROUTINES_.*_CATEGORY$/)),
  )
})

test.each(languages)(
  '%s has no unknown texts, and the placeholders and tags of all texts match',
  async language => {
    const { texts } = await loadTable(language)
    const faults = Object.entries(texts).filter(([key, text]) => {
      const reference = korean[key]
      if (reference === undefined) return true
      if (text === '') return false
      const samePlaceholders =
        leavesPlaceholdersOut.has(key) || `${placeholders(text)}` === `${placeholders(reference)}`
      const opened = [...text.matchAll(/<\s*\w+\s*>/g)].length
      const closed = [...text.matchAll(/<\/\s*\w+\s*>/g)].length
      return !samePlaceholders || `${tags(text)}` !== `${tags(reference)}` || opened !== closed
    })
    expect(faults).toEqual([])
  },
)

test.each(languages)('%s: reminders understand the suggested times', async language => {
  const { texts } = await loadTable(language)
  const { OCCASION_CHANGE_VIEW_DEFAULT_OCCASION_6: morning } = texts
  const { OCCASION_CHANGE_VIEW_DEFAULT_OCCASION_9: evening } = texts
  expect([morning, evening].map(readClockTime)).toEqual(['08:00', '22:00'])
})
