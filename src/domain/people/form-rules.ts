/** What the fields of the account forms accept. */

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

export const VALIDATION_PATTERN = {
  NONE: /(?:)/,
  EMAIL: /^[\w.!#$%&'*+/=?^`{|}~-]+@(?:[\w-]+\.)+[\w-]{2,63}$/,
  /** Older passwords may not follow today's rule. */
  SIGNINPASSWORD: /.{8}/,
  /** At least two of letters, digits and symbols. */
  PASSWORD: /^(?![A-Za-z]+$)(?!\d+$)(?![~!@#$%^&*()_+=]+$)[A-Za-z\d~!@#$%^&*()_+=]{8,}$/,
  NICKNAME: /^(?=.*\S).{1,12}$/,
  MOBILE: /^\d{10,11}$/,
  BIRTHDATE: /^(?:19|20)\d\d(?:0[1-9]|1[0-2])(?:0[1-9]|[12]\d|3[01])$/,
  REQUIRED: /./,
}

export const LONGEST_NICKNAME = 12
export const LONGEST_MOBILE = 11

const patterns: Record<FormRule, RegExp> = {
  [FormRule.NONE]: VALIDATION_PATTERN.NONE,
  [FormRule.EMAIL]: VALIDATION_PATTERN.EMAIL,
  [FormRule.SIGNINPASSWORD]: VALIDATION_PATTERN.SIGNINPASSWORD,
  [FormRule.PASSWORD]: VALIDATION_PATTERN.PASSWORD,
  [FormRule.NICKNAME]: VALIDATION_PATTERN.NICKNAME,
  [FormRule.MOBILE]: VALIDATION_PATTERN.MOBILE,
  [FormRule.BIRTHDATE]: VALIDATION_PATTERN.BIRTHDATE,
  [FormRule.GENDER]: VALIDATION_PATTERN.REQUIRED,
}

export const passesRule = (rule: FormRule, value: string | number): boolean =>
  patterns[rule].test(String(value))
