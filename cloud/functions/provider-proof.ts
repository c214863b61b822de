/**
 * Asks an external sign-in provider who an access token belongs to, and whether it was issued for
 * this app. A token for another app proves nothing.
 *
 * Settings: `KAKAO_APP_ID` and `LINE_CHANNEL_ID` are this app's ids at the providers. `KAKAO_API`
 * and `LINE_API` replace the providers' addresses.
 */
import { HttpsError } from 'firebase-functions/v2/https'
import { getLineAuthEmail, type SignInProvider } from '#/domain/people/sign-in'

export type ProvenProvider = SignInProvider.kakao | SignInProvider.line

export interface ProvenPerson {
  /** The person's id at the provider, which never changes. */
  id: string
  /** Absent if the provider has not verified it. */
  email?: string
}

const refused = () =>
  new HttpsError('permission-denied', 'The provider does not know this sign-in.')

async function ask<Answer>(address: string, token?: string): Promise<Answer> {
  const headers: HeadersInit = token ? { authorization: `Bearer ${token}` } : {}
  const answer = await fetch(address, { headers, signal: AbortSignal.timeout(10_000) }).catch(
    () => undefined,
  )
  if (!answer || answer.status >= 500)
    throw new HttpsError('unavailable', 'The provider does not answer.')
  if (!answer.ok) throw refused()
  return (await answer.json()) as Answer
}

function requireOurApp(app: string | number | undefined, setting: string): void {
  const expected = process.env[setting]
  if (!expected) throw new HttpsError('failed-precondition', `${setting} is not set.`)
  if (String(app) !== expected) throw refused()
}

const readers: Record<ProvenProvider, (token: string) => Promise<ProvenPerson>> = {
  async kakao(token) {
    const api = process.env.KAKAO_API || 'https://kapi.kakao.com'
    const { app_id } = await ask<{ app_id?: number }>(`${api}/v1/user/access_token_info`, token)
    requireOurApp(app_id, 'KAKAO_APP_ID')
    const { id, kakao_account: account } = await ask<{
      id: number
      kakao_account?: { email?: string; is_email_valid?: boolean; is_email_verified?: boolean }
    }>(`${api}/v2/user/me`, token)
    const isProven = account?.is_email_valid && account.is_email_verified
    return { id: String(id), email: isProven ? account.email?.toLowerCase() : undefined }
  },

  async line(token) {
    const api = process.env.LINE_API || 'https://api.line.me'
    const query = new URLSearchParams({ access_token: token })
    const { client_id } = await ask<{ client_id?: string }>(`${api}/oauth2/v2.1/verify?${query}`)
    requireOurApp(client_id, 'LINE_CHANNEL_ID')
    const { userId } = await ask<{ userId: string }>(`${api}/v2/profile`, token)
    return { id: userId, email: getLineAuthEmail(userId) }
  },
}

export const provePerson = (provider: ProvenProvider, token: string): Promise<ProvenPerson> =>
  readers[provider](token)
