import { HttpsError, onCall } from 'firebase-functions/v2/https'
import type { Reader } from './input'

/** A function for whoever is signed in, about what is theirs. */
export const ownCall = <Input>(
  read: Reader<Input>,
  work: (uid: string, input: Input) => Promise<unknown>,
) =>
  onCall(async ({ auth, data }) => {
    if (!auth) throw new HttpsError('unauthenticated', 'Sign in first.')
    return (await work(auth.uid, read(data))) ?? null
  })

/** A function that must also answer before there is an account. */
export const openCall = <Input>(
  read: Reader<Input>,
  work: (input: Input, callerUid: string | undefined) => Promise<unknown>,
) => onCall(async ({ auth, data }) => work(read(data), auth?.uid))
