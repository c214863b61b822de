/** Every way of signing in; analytics and the server functions know them by these names. */
export enum SignInProvider {
  email = 'email',
  facebook = 'facebook',
  kakao = 'kakao',
  apple = 'apple',
  line = 'line',
  google = 'google',
  anonymous = 'anonymous',
}

/** What an account's provider id contains; the first that fits decides. */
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

/** LINE tells no address, so an account's is made from its user id. */
export const getLineAuthEmail = (userId: string): string =>
  `${userId.toLowerCase()}@${LINE_MAIL_DOMAIN}`
