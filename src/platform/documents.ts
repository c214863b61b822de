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
import { freeStorageWhenLeft } from './frozen-page'
import { holdsWords, keepForReturn } from './kept-writes'
import { settings } from './settings'
import { readUnsentWrites } from './unsent-writes'
import { restartApp } from './updates'

export type {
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

/** Whether somebody's words may exist here alone. Under Node the client does not tell. */
export const mayHoldUnsentWords = async (): Promise<boolean> =>
  !inBrowser || (await readUnsentWrites(settings.projectId)).flat().some(holdsWords)

/** Stands in local storage while there may be copies of somebody's documents. */
const COPIES_KEY = 'has-document-copies'

if (inBrowser) {
  freeStorageWhenLeft()
  forgetCrashedTabs()
}
export let database = openDatabase()
repeatKeptWrites(database)
onAuthStateChanged(user => {
  if (!user) return
  if (inBrowser) localStorage.setItem(COPIES_KEY, 'yes')
  repeatKeptWrites(database, user.uid)
})

/** That ends the clients of all tabs, with whatever they show of the person who has left. */
globalThis.addEventListener?.('storage', ({ key, newValue }) => {
  if (key === COPIES_KEY && newValue === null) void restartApp()
})

/** The first tab does it for the others. */
async function deleteCopies(): Promise<void> {
  if (inBrowser && !localStorage.getItem(COPIES_KEY)) return
  if (inBrowser) keepForReturn(await readUnsentWrites(settings.projectId))
  await clearIndexedDbPersistence(database)
  if (inBrowser) localStorage.removeItem(COPIES_KEY)
}

async function startAnew(): Promise<void> {
  await terminate(database)
  try {
    const { locks } = globalThis.navigator ?? {}
    await (locks ? locks.request(COPIES_KEY, deleteCopies) : deleteCopies())
  } finally {
    database = openDatabase()
  }
}

let forgetting: Promise<void> | undefined

/**
 * Deletes the copies of all documents. What is not sent yet waits in a browser for its person; under
 * Node it is lost as on a phone, so that nothing happens unless all is sent.
 */
export async function forgetDocuments(isAllSent: boolean): Promise<void> {
  if (!inBrowser && !isAllSent) return
  forgetting ??= startAnew().finally(() => {
    forgetting = undefined
  })
  await forgetting
}
