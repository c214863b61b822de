/**
 * Reads that leave no copies, for other people's documents. In a browser, storing a stranger's week
 * takes several times as long as reading it, and slows every later query of one's own.
 */
import { connectFirestoreEmulator, getFirestore } from 'firebase/firestore/lite'
import { cloudApp } from './cloud-app'
import { settings } from './settings'

export type { Query, QueryConstraint } from 'firebase/firestore/lite'
export {
  collection,
  collectionGroup,
  getDocs,
  limit,
  orderBy,
  query,
  where,
} from 'firebase/firestore/lite'

export const database = getFirestore(cloudApp)

if (settings.localCloud)
  connectFirestoreEmulator(database, settings.localCloud.host, settings.localCloud.documents)
