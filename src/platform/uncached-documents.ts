/**
 * Reads without a cache, for documents that are only looked at. In a browser, caching a week takes
 * several times as long as reading it, and slows down every later query. This second client is
 * large and does not know about unsent writes. Load it with `import()`.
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
