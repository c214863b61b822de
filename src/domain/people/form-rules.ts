/** What the fields of the account forms accept. */
import { isNickname, LONGEST } from './profile-form'

export enum FormRule {
  NONE,
  EMAIL,
  SIGNINPASSWORD,
  PASSWORD,
  NICKNAME,
  MOBILE,
  BIRTHDATE,
  GENDER,
}

const VALIDATION_PATTERN = {
  NONE: /(?:)/,
  EMAIL: /^[\w.!#$%&'*+/=?^`{|}~-]+@(?:[\w-]+\.)+[\w-]{2,63}$/,
  /** The page for a new password belongs to the account service and accepts six characters. */
  SIGNINPASSWORD: /.{6}/,
  /** At least two of: letters, digits, symbols. */
  PASSWORD: /^(?!\p{L}+$)(?!\p{N}+$)(?![^\p{L}\p{N}]+$).{8,}$/u,
  MOBILE: /^\d{10,11}$/,
  BIRTHDATE: /^(?:19|20)\d\d(?:0[1-9]|1[0-2])(?:0[1-9]|[12]\d|3[01])$/,
  REQUIRED: /./,
}

export const LONGEST_MOBILE = 11

const patterns: Record<Exclude<FormRule, FormRule.NICKNAME>, RegExp> = {
  [FormRule.NONE]: VALIDATION_PATTERN.NONE,
  [FormRule.EMAIL]: VALIDATION_PATTERN.EMAIL,
  [FormRule.SIGNINPASSWORD]: VALIDATION_PATTERN.SIGNINPASSWORD,
  [FormRule.PASSWORD]: VALIDATION_PATTERN.PASSWORD,
  [FormRule.MOBILE]: VALIDATION_PATTERN.MOBILE,
  [FormRule.BIRTHDATE]: VALIDATION_PATTERN.BIRTHDATE,
  [FormRule.GENDER]: VALIDATION_PATTERN.REQUIRED,
}

export function passesRule(rule: FormRule, value: string | number): boolean {
  const text = String(value)
  return rule === FormRule.NICKNAME
    ? isNickname(text) && text.length <= LONGEST.nickname
    : patterns[rule].test(text)
}
