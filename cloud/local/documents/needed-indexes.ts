/** Refuses queries that have no index in `cloud/indexes.ts`, as the hosted database does. */
import { type IndexRow, indexTable, sparselyIndexed } from '#cloud/indexes'
import { StatusError } from './errors'
import type { Query } from './query'
import { ID } from './shape'

/**
 * Several indexes can serve a query together. Each must end with the query's sort order, and begin
 * with fields that the query filters by equality.
 */
function isServed(rows: IndexRow[], equal: string[], order: string[]): boolean {
  const beginnings = rows.flatMap(({ fields }) => {
    const beginning = fields.slice(0, Math.max(0, fields.length - order.length))
    const endsInOrder = fields.slice(beginning.length).join() === order.join()
    return endsInOrder && beginning.every(field => equal.includes(field)) ? [beginning] : []
  })
  return beginnings.length > 0 && equal.every(field => beginnings.flat().includes(field))
}

export function checkIndex({ collection, group, filters, shape }: Query): void {
  const listed = filters.filter(
    ({ field, equal, bound, unequal }) => field && !equal && !bound && !unequal,
  )
  const equal = [...shape.equal, ...listed.map(({ field }) => `${field} contains`)].filter(
    field => field !== ID,
  )
  const ordered = shape.orders.filter(({ field }) => field !== ID && !equal.includes(field))
  // Within a collection, the index of a single field works in both directions.
  const isOfOneField = !group && equal.length + ordered.length === 1
  const order = ordered.map(({ field, descending }) =>
    descending && !isOfOneField ? `${field} desc` : field,
  )
  const fields = [...equal, ...order]
  // Most fields are indexed automatically within a collection, but not across a group.
  const hasOwn = !group && !sparselyIndexed.includes(String(collection))
  if (fields.length === 0 || (hasOwn && (order.length === 0 || isOfOneField))) return
  const rows = indexTable.filter(row => row.collection === collection && !!row.group === group)
  if (isServed(rows, equal, order)) return
  const row = JSON.stringify({ collection, group: group || undefined, fields })
  throw new StatusError(
    'FAILED_PRECONDITION',
    `The query requires an index. Add ${row} to cloud/indexes.ts and run "npm run build:rules".`,
  )
}
