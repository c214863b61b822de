import {
  type CallableFunction,
  type CallableRequest,
  HttpsError,
  onCall,
} from 'firebase-functions/v2/https'
import type { CloudFunctions } from '#/domain/cloud-functions'
import type { Reader } from './input'
import { findLockOuts } from './sessions'

type SignIn = NonNullable<CallableRequest['auth']>

const startOf = ({ token }: SignIn) => new Date(token.auth_time * 1000)

/** A token stays valid for up to an hour after its session has ended. */
async function requireSession(auth: SignIn | undefined): Promise<SignIn> {
  if (!auth) throw new HttpsError('unauthenticated', 'Sign in first.')
  const lockOutOf = await findLockOuts([auth.uid])
  if (startOf(auth) < lockOutOf(auth.uid))
    throw new HttpsError('unauthenticated', 'This session has ended.')
  return auth
}

/** A function for signed-in people, about their own data. */
export const ownCall = <Input, Sent, Answer>(
  read: Reader<Input, Sent>,
  work: (uid: string, input: Input) => Promise<Answer>,
) =>
  onCall(async ({ auth, data }: CallableRequest<Sent>) => {
    const { uid } = await requireSession(auth)
    return ((await work(uid, read(data))) ?? null) as Answer
  })

export interface Caller {
  uid?: string
  /** When the session began, not the token, which is renewed every hour. */
  signedInAt?: Date
}

/** A function that can also be called without an account. */
export const openCall = <Input, Sent, Answer>(
  read: Reader<Input, Sent>,
  work: (input: Input, caller: Caller) => Promise<Answer>,
) =>
  onCall(async ({ auth, data }: CallableRequest<Sent>) =>
    work(read(data), { uid: auth?.uid, signedInAt: auth && startOf(auth) }),
  )

/** A module's callables, as the app sees them. */
export type Callables<Functions> = {
  [Name in keyof Functions]: Functions[Name] extends CallableFunction<infer Sent, infer Answer>
    ? (sent: Sent) => Awaited<Answer>
    : never
}

/** Does not compile if a function that the app calls is missing or has other types. */
export type ForTheApp<Given extends CloudFunctions> = Given
