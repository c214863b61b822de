/** The phones' side of `documents.ts`; keep the two lists equal. */
import {
  clearIndexedDbPersistence,
  connectFirestoreEmulator,
  initializeFirestore,
  terminate,
} from '@react-native-firebase/firestore'
import { Platform } from 'react-native'
import { cloudApp } from './cloud-app.native'
import { settings } from './settings'

export type {
  DocumentReference,
  DocumentSnapshot,
  Query,
  QueryConstraint,
  QueryDocumentSnapshot,
  QuerySnapshot,
  Transaction,
  Unsubscribe,
  WriteBatch,
} from '@react-native-firebase/firestore'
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
  setDoc,
  startAfter,
  startAt,
  updateDoc,
  waitForPendingWrites,
  where,
  writeBatch,
} from '@react-native-firebase/firestore'

const UNLIMITED = -1

function openDatabase() {
  const opened = initializeFirestore(cloudApp, {
    ignoreUndefinedProperties: true,
    cacheSizeBytes: Platform.OS === 'ios' ? UNLIMITED : undefined,
  })
  if (settings.localCloud)
    connectFirestoreEmulator(opened, settings.localCloud.host, settings.localCloud.documentsGrpc)
  return opened
}

export let database = openDatabase()

/** The client does not tell what it has not sent. */
export const mayHoldUnsentWords = async (): Promise<boolean> => true

/** Deletes the phone's copies of all documents, unless something is not sent yet: it would go too. */
export async function forgetDocuments(isAllSent: boolean): Promise<void> {
  if (!isAllSent) return
  await terminate(database)
  try {
    await clearIndexedDbPersistence(database)
  } finally {
    database = openDatabase()
  }
}
