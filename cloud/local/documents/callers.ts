/** Who is calling, told by the account's token. */
import { StatusError } from './errors'

export interface Caller {
  /** Functions, which no access rule stops. */
  isOwner: boolean
  /** The account's id, null without sign-in. */
  uid: string | null
  /** In seconds since 1970. */
  signedInAt?: number
}

const OWNER: Caller = { isOwner: true, uid: null }
const NOBODY: Caller = { isOwner: false, uid: null }

const expired = (message: string) => new StatusError('UNAUTHENTICATED', message)

/**
 * The local account server does not sign its tokens, so what can be checked is whom they are for
 * and how old they are. A refused token makes the client fetch a new one and try again.
 */
export function readCaller(authorization: string | undefined, project: string): Caller {
  if (!authorization) return NOBODY
  const token = authorization.replace(/^(Bearer|Firebase) /i, '')
  if (token === 'owner') return OWNER

  const claims = readClaims(token)
  const uid = claims?.user_id ?? claims?.sub
  if (typeof uid !== 'string' || !uid) throw expired('The token cannot be read.')
  if (claims?.aud !== project) throw expired('The token is for another project.')
  // The client's own test tokens are issued at 0 and say nothing about their age.
  if (claims.iat && Number(claims.exp) * 1000 < Date.now()) throw expired('The token has expired.')
  return { isOwner: false, uid, signedInAt: Number(claims.auth_time) }
}

function readClaims(token: string): Record<string, unknown> | undefined {
  try {
    return JSON.parse(Buffer.from(token.split('.')[1]!, 'base64url').toString())
  } catch {
    return undefined
  }
}
