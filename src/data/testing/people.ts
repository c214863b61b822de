/** The phone of a test: its app is one person at a time, as in life. */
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

/** Makes an account and signs it in. */
export async function signUp(): Promise<Person> {
  const email = `${uuid()}@example.com`
  const { user } = await createUserWithEmailAndPassword(email, PASSWORD)
  return { uid: user.uid, email }
}

export const become = ({ email }: Person) => signInWithEmailAndPassword(email, PASSWORD)

/** The documents as the server has them, whatever the phone knows. */
export function serverDatabase() {
  const { host, documentsGrpc } = settings.localCloud!
  // Without it the library asks the network whether it runs on a hosted machine.
  process.env.METADATA_SERVER_DETECTION = 'none'
  process.env.FIRESTORE_EMULATOR_HOST = `${host}:${documentsGrpc}`
  const [app = initializeApp({ projectId: settings.projectId })] = getApps()
  return getFirestore(app)
}

/** Stores what only the server may write. */
export async function writeAsServer(path: string, data: object): Promise<void> {
  await serverDatabase().doc(path).set(data)
}
