/** The phones' side of `documents.ts`; keep the two lists equal. */
import { connectFirestoreEmulator, initializeFirestore } from '@react-native-firebase/firestore'
import { Platform } from 'react-native'
import { cloudApp } from './cloud-app.native'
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
} from '@react-native-firebase/firestore'

const UNLIMITED = -1

export const database = initializeFirestore(cloudApp, {
  ignoreUndefinedProperties: true,
  cacheSizeBytes: Platform.OS === 'ios' ? UNLIMITED : undefined,
})

if (settings.localCloud) {
  connectFirestoreEmulator(database, settings.localCloud.host, settings.localCloud.documentsGrpc)
}
