import { isIPv6 } from 'node:net'
import {
  type CallableFunction,
  type CallableRequest,
  HttpsError,
  onCall,
} from 'firebase-functions/v2/https'
import type { CloudFunctions } from '#/domain/cloud-functions'
import { inTurn } from './at-once'
import type { Reader } from './input'
import { rateLimitOf, spend } from './rate-limits'
import { findLockOuts } from './sessions'

interface Limit {
  name: string
  most: number
}

type SignIn = NonNullable<CallableRequest['auth']>

const startOf = ({ token }: SignIn) => new Date(token.auth_time * 1000)

/** A token is good for an hour, also after its session was ended. */
async function requireSession(auth: SignIn | undefined): Promise<SignIn> {
  if (!auth) throw new HttpsError('unauthenticated', 'Sign in first.')
  const lockOutOf = await findLockOuts([auth.uid])
  if (startOf(auth) < lockOutOf(auth.uid))
    throw new HttpsError('unauthenticated', 'This session has ended.')
  return auth
}

/**
 * A function for whoever is signed in, about what is theirs. One that does a lot has a limit a day, and
 * each person's calls of it wait for each other.
 */
export const ownCall = <Input, Sent, Answer>(
  read: Reader<Input, Sent>,
  work: (uid: string, input: Input) => Promise<Answer>,
  limit?: Limit,
) =>
  onCall(async ({ auth, data }: CallableRequest<Sent>) => {
    const { uid } = await requireSession(auth)
    const input = read(data)
    const run = async () => ((await work(uid, input)) ?? null) as Answer
    if (!limit) return run()
    if (!(await spend(rateLimitOf(uid, limit.name), limit)))
      throw new HttpsError('resource-exhausted', 'Not again today.')
    return inTurn(`${limit.name} ${uid}`, run)
  })

export interface Caller {
  uid?: string
  /** When the session began, and not the token, which is renewed every hour. */
  signedInAt?: Date
  /** Where the call comes from: an address, or the beginning of all that one connection has. */
  network: string
}

/** The last entry is our own network's; those before it are the caller's word. */
const readAddress = ({ rawRequest }: CallableRequest<unknown>): string =>
  rawRequest.get('x-forwarded-for')?.split(',').at(-1)?.trim() ?? rawRequest.ip ?? ''

/** With one IPv6 address come all those that share its first half. */
function networkOf(address: string): string {
  const [, older] = /^::ffff:([\d.]+)$/i.exec(address) ?? []
  if (older || !isIPv6(address)) return older ?? address
  const [head = [], tail = []] = address.split('::').map(part => part.split(':'))
  const gap = Array(8 - head.length - tail.length).fill('0')
  const groups = [...head, ...gap, ...tail].slice(0, 4)
  return groups.map(group => Number.parseInt(group || '0', 16).toString(16)).join(':')
}

/** A function that must also answer before there is an account. */
export const openCall = <Input, Sent, Answer>(
  read: Reader<Input, Sent>,
  work: (input: Input, caller: Caller) => Promise<Answer>,
) =>
  onCall(async (request: CallableRequest<Sent>) => {
    const { auth, data } = request
    const signedInAt = auth && startOf(auth)
    return work(read(data), {
      uid: auth?.uid,
      signedInAt,
      network: networkOf(readAddress(request)),
    })
  })

/** A module's callables, as the app sees them. */
export type Callables<Functions> = {
  [Name in keyof Functions]: Functions[Name] extends CallableFunction<infer Sent, infer Answer>
    ? (sent: Sent) => Awaited<Answer>
    : never
}

/** Fails to compile where the app calls something that is missing, or takes or answers otherwise. */
export type ForTheApp<Given extends CloudFunctions> = Given
