/** Accounts for tests. Only one person is signed in at a time. */
import { getApps, initializeApp } from 'firebase-admin/app'
import { getFirestore } from 'firebase-admin/firestore'
import { createUserWithEmailAndPassword, signInWithEmailAndPassword } from '#/platform/accounts'
import { settings } from '#/platform/settings'
import { uuid } from '#/platform/uuid'

export interface Person {
  uid: string
  email: string
}

const PASSWORD = 'secret1'

export async function signUp(): Promise<Person> {
  const email = `${uuid()}@example.com`
  const { user } = await createUserWithEmailAndPassword(email, PASSWORD)
  return { uid: user.uid, email }
}

export const become = ({ email }: Person) => signInWithEmailAndPassword(email, PASSWORD)

/** Reads and writes without the client's cache and the access rules. */
export function serverDatabase() {
  const { host, documentsGrpc } = settings.localCloud!
  // Otherwise the library sends requests to find out whether it runs on a hosted machine.
  process.env.METADATA_SERVER_DETECTION = 'none'
  process.env.FIRESTORE_EMULATOR_HOST = `${host}:${documentsGrpc}`
  const [app = initializeApp({ projectId: settings.projectId })] = getApps()
  return getFirestore(app)
}

export async function writeAsServer(path: string, data: object): Promise<void> {
  await serverDatabase().doc(path).set(data)
}
