import { afterEach, expect, test } from 'vitest'
import { Language } from '#/domain/language'
import { changeLanguage, dateLocale, mergeTexts, t, translate } from './translation'

afterEach(() => changeLanguage(Language.EN))

test('texts follow the language, and unknown keys are returned unchanged', async () => {
  expect(t('COMMON_MON')).toBe('Mon')
  await changeLanguage(Language.KO)
  expect(t('COMMON_MON')).toBe('월')
  expect(dateLocale.current.code).toBe('ko')
  await changeLanguage(Language.PL)
  expect(t('ROOT_NAVIGATION_HOME_TAB_LABEL')).toBe('Główna')
  expect(translate('본인인증')).toBe('본인인증')
  expect(translate('constructor')).toBe('constructor')
})

test('the later of two language changes wins, whichever loads first', async () => {
  await Promise.all([changeLanguage(Language.KO), changeLanguage(Language.EN)])
  expect(t('COMMON_MON')).toBe('Mon')
})

test('values are inserted literally, and placeholders without a value stay', () => {
  const text = '{닉네임}: {title} on {date}, {count}'
  expect(translate(text, { title: '<a> & $&', count: 0, language: 'ko' })).toBe(
    '{닉네임}: <a> & $& on {date}, 0',
  )
})

test('newer texts override the table, even if its language is chosen later', async () => {
  mergeTexts(Language.KO, { COMMON_MON: '월월', NEW_KEY: '새 글' })
  expect(t('COMMON_MON')).toBe('Mon')
  await changeLanguage(Language.KO)
  expect([t('COMMON_MON'), t('COMMON_TUE'), translate('NEW_KEY')]).toEqual(['월월', '화', '새 글'])
  mergeTexts(Language.KO, {})
})
