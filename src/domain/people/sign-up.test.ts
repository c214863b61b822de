import { expect, test } from 'vitest'
import { Gender } from '#/domain/enums'
import { Language } from '#/domain/language'
import { isCalendarBirthdate, passesSignUpBirthdate, splitBirthdate } from './birthdate'
import { type Consents, hasRequiredConsents, noConsents, toggleConsent } from './consents'
import { FormRule, passesRule } from './form-rules'
import { formatKakaoGender, formatKakaoPhoneNumber } from './kakao'
import { fitNickname } from './profile-form'
import { arrangeSignInButtons } from './sign-in-buttons'

test.each<[keyof typeof FormRule, passing: string[], failing: string[]]>([
  [
    'EMAIL',
    ['A.b@my-mail_x.co.kr', "mia+day_o'hara@studio.photography"],
    ['a@b.c', ' a@b.com', 'a@b', 'a b@c.com', '@b.com'],
  ],
  [
    'PASSWORD',
    [
      'abcd1234',
      '1234!@#$',
      'dopwaz-Kyxtoh-wixbaq',
      'four words. and so on',
      'парольда1',
      '비밀번호-비밀번호',
    ],
    ['abcdefgh', 'парольда', '12345678', '~!@#$%^&', '-. -. -.', 'abc-123'],
  ],
  ['SIGNINPASSWORD', [' '.repeat(6)], ['12345']],
  [
    'NICKNAME',
    [...['😀', 'a'.repeat(12), 'Dayana Torr', '데이빗', 'バンター', 'न्याय', 'عبد الرحمن']],
    [
      ...['', '   ', '\u3164', 'a'.repeat(13), '😀'.repeat(7)],
      ...['Dayvantor !', 'dayvantor', '데이밴터', 'デイバンター'],
    ],
  ],
  ['MOBILE', ['0101234567', '01012345678'], ['010123456', '010123456789', '010-1234-56']],
  ['BIRTHDATE', ['19000101', '20991231', '20000231'], ['18991231', '20001301', '20000100']],
])('the rule %s accepts the right texts', (rule, passing, failing) => {
  expect([...passing, ...failing].filter(text => passesRule(FormRule[rule], text))).toEqual(passing)
})

test.each([
  ['Emily Johnson', 'Emily'],
  ['Ana María Ruiz Soto', 'Ana María'],
  [' Dayana Torr ', 'Dayana Torr'],
  ['Anne-Marie Dubois-Petit', 'Anne-Marie'],
  ['Jean-Baptiste Martin', 'Jean'],
  ['Wolfeschlegelstein Hubert', 'Wolfeschlege'],
  ['寿限無寿限無五劫の擦り切れ', '寿限無寿限無五劫の擦り切'],
  ['Dayvantor', ''],
])('the provider name "%s" becomes the nickname "%s"', (name, nickname) => {
  expect(fitNickname(name)).toBe(nickname)
})

test.each([
  ['2026-12-31', true, true],
  ['2027-01-01', false, true],
  ['2001-02-29', true, false],
  ['1995-4-9', true, true],
  ['１９９５-４-０９', true, true],
  ['1995-4-', false, false],
  ['1994-1-011', false, false],
  ['1899-12-31', false, false],
])('birth date %s: valid for signing up %s, for the survey %s', (text, signUp, survey) => {
  expect(passesSignUpBirthdate(splitBirthdate(text), new Date(2026, 0, 1))).toBe(signUp)
  expect(isCalendarBirthdate(splitBirthdate(text))).toBe(survey)
})

test('unticking one consent unticks "all", and "all" does not include the consent for a child', () => {
  const after = (...names: (keyof Consents)[]) => names.reduce(toggleConsent, noConsents)
  const again = after('isAllChecked', 'smsEnabled', 'smsEnabled')
  expect(again).toMatchObject({ isAllChecked: false, smsEnabled: true, minorUserAgreed: false })
  expect(after('isAllChecked', 'isAllChecked')).toEqual(noConsents)
  expect(hasRequiredConsents(after('tosAgreed'), false)).toBe(false)
  const child = after('minorUserAgreed', 'isAllChecked')
  expect([false, true].map(passed => hasRequiredConsents(child, passed))).toEqual([false, true])
})

test('details from Kakao are converted for the profile', () => {
  expect(['+82 10-1234-5678', ''].map(formatKakaoPhoneNumber)).toEqual(['01012345678', null])
  const { Male, Female, Others } = Gender
  expect(['MALE', 'FEMALE', undefined, null].map(formatKakaoGender)).toEqual([
    Male,
    Female,
    Others,
    null,
  ])
})

test('guests can choose email only in Korean, unless nothing else works', () => {
  const offer = (language: Language, system: 'ios' | 'android', works = true) =>
    arrangeSignInButtons(language, system, true, () => works)
  expect(offer(Language.FR, 'ios')).toEqual({
    main: ['google', 'apple', 'facebook'],
    sheet: ['line', 'kakao'],
  })
  expect(offer(Language.KO, 'ios').sheet).toContain('email')
  expect(offer(Language.JA, 'android').main).toContain('email')
  expect(offer(Language.FR, 'ios', false)).toEqual({ main: ['email'], sheet: [] })
})
