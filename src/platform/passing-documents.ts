/**
 * Reads that leave no copies, for what is only looked at. In a browser, storing a week takes several
 * times as long as reading it, and slows every later query. This second client is large and knows
 * nothing of unsent writes; load it with `import()`.
 */
import { connectFirestoreEmulator, getFirestore } from 'firebase/firestore/lite'
import { cloudApp } from './cloud-app'
import { settings } from './settings'

export type { Query, QueryConstraint, QueryDocumentSnapshot } from 'firebase/firestore/lite'
export {
  collection,
  collectionGroup,
  getDocs,
  limit,
  orderBy,
  query,
  startAfter,
  startAt,
  where,
} from 'firebase/firestore/lite'

export const database = getFirestore(cloudApp)

if (settings.localCloud)
  connectFirestoreEmulator(database, settings.localCloud.host, settings.localCloud.documents)
