/** For tests: the unmodified client over gRPC. */
import { initializeApp } from 'firebase/app'
import {
  connectFirestoreEmulator,
  type Firestore,
  initializeFirestore,
  setLogLevel,
} from 'firebase/firestore'

setLogLevel('silent')
/**
 * The counter gives each app its own name (client-0, client-1), because initializeApp hands back
 * the existing app when a name is repeated with the same options. Tests that connect twice thus
 * get separate clients.
 */
let clients = 0

export interface Address {
  project: string
  httpPort?: number
  grpcPort?: number
}

export function connect({ project, grpcPort }: Address, uid?: string): Firestore {
  const app = initializeApp({ projectId: project }, `client-${clients++}`)
  const database = initializeFirestore(app, { ignoreUndefinedProperties: true })
  // Without a uid no mock token is passed, so the client acts as a signed-out visitor.
  const account = uid ? { mockUserToken: { sub: uid } } : undefined
  connectFirestoreEmulator(database, '127.0.0.1', grpcPort!, account)
  return database
}

const encode = (part: object) => Buffer.from(JSON.stringify(part)).toString('base64url')

/** Sends a query that the client library cannot build, and returns the HTTP status. */
export async function runByHand(
  { project, httpPort, grpcPort }: Address,
  uid: string,
  structuredQuery: object,
): Promise<number> {
  // The token ends with a dot because its third part, the signature, is empty, as the algorithm
  // "none" requires.
  const token = `${encode({ alg: 'none', type: 'JWT' })}.${encode({ sub: uid, user_id: uid, aud: project })}.`
  const documents = `projects/${project}/databases/(default)/documents`
  // The HTTP port takes precedence, and the gRPC port is used when no HTTP port is given.
  const { status } = await fetch(
    `http://127.0.0.1:${httpPort ?? grpcPort}/v1/${documents}:runQuery`,
    {
      method: 'POST',
      headers: { Authorization: `Bearer ${token}`, 'Content-Type': 'application/json' },
      body: JSON.stringify({ structuredQuery }),
    },
  )
  return status
}
