/** The native client does its caching outside the UI thread, so it can be used here as well. */
export type { Query, QueryConstraint, QueryDocumentSnapshot } from './documents'
export {
  collection,
  collectionGroup,
  database,
  getDocsFromServer as getDocs,
  limit,
  orderBy,
  query,
  startAfter,
  startAt,
  where,
} from './documents'
