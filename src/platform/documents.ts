/**
 * Access to the cloud's documents: the client's own functions and the database.
 * `documents.native.ts` exports the same names: keep the two lists equal.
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
import { inBackground } from './background'
import { cloudApp } from './cloud-app'
import { forgetCrashedTabs } from './crashed-tabs'
import { repeatKeptWrites } from './document-writes'
import { restartAfterFailures } from './failed-client'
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
  startAfter,
  startAt,
  waitForPendingWrites,
  where,
} from 'firebase/firestore'
export {
  addDoc,
  deleteDoc,
  runTransaction,
  setDoc,
  updateDoc,
  type WriteBatch,
  writeBatch,
} from './document-writes'

const inBrowser = typeof indexedDB !== 'undefined'

/** For a new query, the client searches its whole cache, so the cache only holds a few months. */
const CACHE_SIZE = 5 * 1024 * 1024

function openDatabase() {
  const opened = initializeFirestore(cloudApp, {
    ignoreUndefinedProperties: true,
    // With a single-tab cache, a second tab or a start after a crash would lose unsent writes.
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

/** Whether texts by the user may exist only on this device. Under Node, the client cannot tell. */
export const mayHoldUnsentWords = async (): Promise<boolean> =>
  !inBrowser || (await readUnsentWrites(settings.projectId)).flat().some(holdsWords)

/** Set in local storage while the cache may contain somebody's documents. */
const COPIES_KEY = 'has-document-copies'

if (inBrowser) {
  freeStorageWhenLeft()
  forgetCrashedTabs()
}
export let database = openDatabase()
if (inBrowser) restartAfterFailures()
// After the user has cleared this site's data, the client of an open page stores its state again, but
// not the documents. The next client would never ask for them.
if (inBrowser && !localStorage.getItem(COPIES_KEY))
  inBackground(clearIndexedDbPersistence(database), 'clearIndexedDbPersistence')
repeatKeptWrites(database)
onAuthStateChanged(user => {
  if (!user) return
  if (inBrowser) localStorage.setItem(COPIES_KEY, 'yes')
  repeatKeptWrites(database, user.uid)
})

/** Deleting the cache stops the clients of all tabs. A restart also clears the old user's data. */
globalThis.addEventListener?.('storage', ({ key, newValue }) => {
  if (key === COPIES_KEY && newValue === null) void restartApp()
})

async function deleteCopies(): Promise<void> {
  // Another tab has deleted the cache, or the user has cleared this site's data.
  if (inBrowser && !localStorage.getItem(COPIES_KEY)) return restartApp()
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
 * Deletes the document cache. In a browser, unsent writes are kept until their author signs in
 * again. Under Node they would be lost, as in native apps, so nothing happens unless everything has
 * been sent.
 */
export async function forgetDocuments(isAllSent: boolean): Promise<void> {
  if (!inBrowser && !isAllSent) return
  forgetting ??= startAnew().finally(() => {
    forgetting = undefined
  })
  await forgetting
}

/** For the next start if a page was closed right after the sign-out. */
export async function forgetLeftDocuments(): Promise<void> {
  if (inBrowser && localStorage.getItem(COPIES_KEY)) await forgetDocuments(false)
}
