/** Analytics and the server functions use these names. */
export enum SignInProvider {
  email = 'email',
  facebook = 'facebook',
  kakao = 'kakao',
  apple = 'apple',
  line = 'line',
  google = 'google',
  anonymous = 'anonymous',
}

/** Texts in an account's provider id. The first match wins. */
const providersByText: [string, SignInProvider][] = [
  ['google', SignInProvider.google],
  ['apple', SignInProvider.apple],
  ['facebook', SignInProvider.facebook],
  ['password', SignInProvider.email],
  ['kakao', SignInProvider.kakao],
  ['line', SignInProvider.line],
]

export const parseSignInProvider = (providerId: string): SignInProvider | null =>
  providersByText.find(([text]) => providerId.includes(text))?.[1] ?? null

const LINE_MAIL_DOMAIN = 'line.me'

/** LINE does not share email addresses, so the account's address is made from the LINE user id. */
export const getLineAuthEmail = (userId: string): string =>
  `${userId.toLowerCase()}@${LINE_MAIL_DOMAIN}`
