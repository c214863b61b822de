import { StatusError } from './errors'

export interface Caller {
  /** True for functions, which bypass the access rules. */
  isOwner: boolean
  /** Null when signed out. */
  uid: string | null
  /** In seconds since 1970. */
  signedInAt?: number
}

const OWNER: Caller = { isOwner: true, uid: null }
const NOBODY: Caller = { isOwner: false, uid: null }

const expired = (message: string) => new StatusError('UNAUTHENTICATED', message)

/**
 * The local account server does not sign its tokens, so only their project and age can be checked.
 * After a refusal the client fetches a new token and retries.
 */
export function readCaller(authorization: string | undefined, project: string): Caller {
  if (!authorization) return NOBODY
  const token = authorization.replace(/^(Bearer|Firebase) /i, '')
  if (token === 'owner') return OWNER

  const claims = readClaims(token)
  const uid = claims?.user_id ?? claims?.sub
  if (typeof uid !== 'string' || !uid) throw expired('The token cannot be read.')
  if (claims?.aud !== project) throw expired('The token is for another project.')
  // The client's mock tokens are issued at 0, so their expiry means nothing.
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
