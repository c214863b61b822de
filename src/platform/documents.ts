/**
 * The way to the cloud's documents: the client's own functions, and the database they work on.
 * `documents.native.ts` offers the same names from the phones' client; keep the two lists equal.
 */
import {
  clearIndexedDbPersistence,
  connectFirestoreEmulator,
  initializeFirestore,
  memoryLocalCache,
  persistentLocalCache,
  persistentMultipleTabManager,
  terminate,
} from 'firebase/firestore'
import { onAuthStateChanged } from './accounts'
import { cloudApp } from './cloud-app'
import { forgetCrashedTabs } from './crashed-tabs'
import { repeatKeptWrites } from './document-writes'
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
  Transaction,
  Unsubscribe,
} from 'firebase/firestore'
export {
  collection,
  collectionGroup,
  disableNetwork,
  doc,
  enableNetwork,
  getCountFromServer,
  getDoc,
  getDocFromCache,
  getDocFromServer,
  getDocs,
  getDocsFromCache,
  getDocsFromServer,
  increment,
  limit,
  onSnapshot,
  orderBy,
  query,
  runTransaction,
  startAfter,
  startAt,
  Timestamp,
  waitForPendingWrites,
  where,
} from 'firebase/firestore'
export {
  addDoc,
  deleteDoc,
  setDoc,
  updateDoc,
  type WriteBatch,
  writeBatch,
} from './document-writes'

const inBrowser = typeof indexedDB !== 'undefined'

/** For a query that is new to it the client goes through all its copies: some months must do. */
const CACHE_SIZE = 5 * 1024 * 1024

function openDatabase() {
  const opened = initializeFirestore(cloudApp, {
    ignoreUndefinedProperties: true,
    // With a single-tab cache a second tab, or a start after a crash, would lose unsent taps.
    localCache: inBrowser
      ? persistentLocalCache({
          tabManager: persistentMultipleTabManager(),
          cacheSizeBytes: CACHE_SIZE,
        })
      : memoryLocalCache(),
  })
  if (settings.localCloud) {
    const { host, documents, documentsGrpc } = settings.localCloud
    connectFirestoreEmulator(opened, host, inBrowser ? documents : documentsGrpc)
  }
  return opened
}

if (inBrowser) forgetCrashedTabs()
export let database = openDatabase()
repeatKeptWrites(database)
onAuthStateChanged(user => user && repeatKeptWrites(database, user.uid))

/** Deletes the phone's copies of all documents, and with them what is not sent yet. */
export async function forgetDocuments(): Promise<void> {
  await terminate(database)
  try {
    await clearIndexedDbPersistence(database)
  } finally {
    database = openDatabase()
  }
}
