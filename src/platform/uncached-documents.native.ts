/** In native apps, caching does not block the UI, so these reads use the normal client. */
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
