/** For tests: the unmodified client over gRPC. */
import { initializeApp } from 'firebase/app'
import {
  connectFirestoreEmulator,
  type Firestore,
  initializeFirestore,
  setLogLevel,
} from 'firebase/firestore'

setLogLevel('silent')
let clients = 0

export interface Address {
  project: string
  grpcPort?: number
}

export function connect({ project, grpcPort }: Address, uid?: string): Firestore {
  const app = initializeApp({ projectId: project }, `client-${clients++}`)
  const database = initializeFirestore(app, { ignoreUndefinedProperties: true })
  const account = uid ? { mockUserToken: { sub: uid } } : undefined
  connectFirestoreEmulator(database, '127.0.0.1', grpcPort!, account)
  return database
}
