/**
 * For tests: people who are signed in with the unmodified client. Tests under `src/` share one
 * cloud (vitest.config.mts) and stay independent because each signs up its own people. A test that
 * restarts the cloud or shifts its clock starts its own with `startLocalCloud()`.
 */
import { deleteApp, initializeApp } from 'firebase/app'
import {
  connectAuthEmulator,
  createUserWithEmailAndPassword,
  initializeAuth,
  inMemoryPersistence,
  signInAnonymously,
} from 'firebase/auth'
import { connectFirestoreEmulator, initializeFirestore, terminate } from 'firebase/firestore'
import { connectFunctionsEmulator, getFunctions, httpsCallable } from 'firebase/functions'
import { type PageSettings, settings } from '#/platform/settings'

let people = 0

/** Default: the shared cloud. */
export async function joinCloud({ projectId, localCloud }: PageSettings = settings) {
  const { host, documentsGrpc, services } = localCloud!
  const app = initializeApp(
    { projectId, apiKey: 'local', appId: '1:1:web:1' },
    `person-${people++}`,
  )

  const auth = initializeAuth(app, { persistence: inMemoryPersistence })
  connectAuthEmulator(auth, `http://${host}:${services}`, { disableWarnings: true })
  const database = initializeFirestore(app, { ignoreUndefinedProperties: true })
  connectFirestoreEmulator(database, host, documentsGrpc)
  const functions = getFunctions(app)
  connectFunctionsEmulator(functions, host, services)

  return {
    auth,
    database,
    call: async (name: string, payload?: unknown): Promise<unknown> =>
      (await httpsCallable(functions, name)(payload)).data,
    leave: async () => {
      await terminate(database)
      await deleteApp(app)
    },
  }
}

/** Signs up a new person: with an email address and the password 'secret1', or anonymously. */
export async function signUp(cloud?: PageSettings, email?: string) {
  const person = await joinCloud(cloud)
  const { user } = email
    ? await createUserWithEmailAndPassword(person.auth, email, 'secret1')
    : await signInAnonymously(person.auth)
  return { ...person, uid: user.uid }
}
