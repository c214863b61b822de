/** The phones' client keeps its copies away from the screen's thread, so here it serves as it is. */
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
