/**
 * The way to the cloud's documents: the client's own functions, and the database they work on.
 * `documents.native.ts` offers the same names from the phones' client; keep the two lists equal.
 */
import {
  connectFirestoreEmulator,
  initializeFirestore,
  memoryLocalCache,
  persistentLocalCache,
  persistentMultipleTabManager,
} from 'firebase/firestore'
import { cloudApp } from './cloud-app'
import { settings } from './settings'

export type {
  CollectionReference,
  DocumentData,
  DocumentReference,
  DocumentSnapshot,
  Query,
  QueryConstraint,
  QueryDocumentSnapshot,
  QuerySnapshot,
  Unsubscribe,
  WriteBatch,
} from 'firebase/firestore'
export {
  addDoc,
  collection,
  collectionGroup,
  deleteDoc,
  disableNetwork,
  doc,
  enableNetwork,
  getCountFromServer,
  getDoc,
  getDocFromServer,
  getDocs,
  increment,
  limit,
  onSnapshot,
  orderBy,
  query,
  setDoc,
  startAfter,
  startAt,
  Timestamp,
  updateDoc,
  where,
  writeBatch,
} from 'firebase/firestore'

const inBrowser = typeof indexedDB !== 'undefined'

export const database = initializeFirestore(cloudApp, {
  ignoreUndefinedProperties: true,
  // With a single-tab cache a second tab, or a start after a crash, would lose unsent taps.
  localCache: inBrowser
    ? persistentLocalCache({ tabManager: persistentMultipleTabManager() })
    : memoryLocalCache(),
})

if (settings.localCloud) {
  const { host, documents, documentsGrpc } = settings.localCloud
  connectFirestoreEmulator(database, host, inBrowser ? documents : documentsGrpc)
}
