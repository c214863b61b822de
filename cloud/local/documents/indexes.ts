/**
 * Creates an index when a query first needs it, for a collection or a group, and updates it with
 * every write. So the cost of a query depends on its results, not on the number of documents.
 */
import type Database from 'libsql'
import type { Fields } from './changes'
import { collectionId } from './names'
import type { KeyRange, Query } from './query'
import { type Candidate, Shape } from './shape'

interface Index {
  id: number
  shape: Shape
}

/**
 * `key` holds one character per byte of the stored blob; `parent` and `id` lead back to the
 * document.
 */
interface Entry {
  key: string
  parent: string
  id: string
}

/**
 * Rows are read a page at a time with `all`, so no statement stays open while the consumer of
 * `entries` is paused.
 */
const PAGE = 100

/**
 * Latin1 turns each character up to 255 into one byte, so SQLite's byte order of the stored keys
 * equals the order of the key texts.
 */
const bytes = (key: string) => Buffer.from(key, 'latin1')

/** Looks like a path, but no document can have it. */
const groupScope = (name: string) => `**/${name}`

export class Indexes {
  /**
   * From scope to shape text to index, the same content as the table `indexes`.
   */
  private readonly byScope = new Map<string, Map<string, Index>>()
  private readonly statements

  constructor(private readonly database: Database.Database) {
    const prepare = (sql: string) => database.prepare(sql)
    this.statements = {
      create: prepare('INSERT INTO indexes (scope, shape) VALUES (?, ?)'),
      add: prepare('INSERT INTO entries VALUES (?, ?, ?, ?)'),
      remove: prepare('DELETE FROM entries WHERE index_id = ? AND key = ?'),
      page: prepare(
        `SELECT key, parent, id FROM entries
         WHERE index_id = ? AND key >= ? AND key < ? ORDER BY key LIMIT ${PAGE}`,
      ),
      collection: prepare(
        'SELECT parent, id, fields FROM documents WHERE parent = ? AND fields IS NOT NULL',
      ),
      group: prepare(
        `SELECT parent, id, fields FROM documents
         WHERE (parent = ?1 OR substr(parent, -length(?1) - 1) = '/' || ?1) AND fields IS NOT NULL`,
      ),
    }
    const rows = prepare('SELECT id, scope, shape FROM indexes').all([]) as {
      id: number
      scope: string
      shape: string
    }[]
    for (const { id, scope, shape } of rows) {
      this.register(scope, shape, { id, shape: Shape.parse(shape) })
    }
  }

  /**
   * Yields the entries with `low` <= key < `high` in key order, and builds the index first if need
   * be. The scope of a group ignores the query's parent, so entries from outside that parent can
   * be among them.
   */
  *entries(query: Query, { low, high }: KeyRange): Generator<Entry> {
    const { id } = this.indexFor(query)
    let from = bytes(low)
    for (;;) {
      const rows = this.statements.page.all([id, from, bytes(high)]) as (Omit<Entry, 'key'> & {
        key: ArrayBuffer
      })[]
      for (const row of rows) {
        yield { ...row, key: Buffer.from(row.key).toString('latin1') }
      }
      if (rows.length < PAGE) return
      // One zero byte more gives the smallest key after the last one: after 41 42 comes 41 42 00.
      // The next page therefore neither repeats nor skips an entry.
      from = Buffer.concat([Buffer.from(rows.at(-1)!.key), Buffer.of(0)])
    }
  }

  update(parent: string, id: string, before?: Candidate, after?: Candidate): void {
    for (const scope of [parent, groupScope(collectionId(parent))]) {
      for (const index of this.byScope.get(scope)?.values() ?? []) {
        const old = before && index.shape.keyOf(before)
        const key = after && index.shape.keyOf(after)
        // Also true when both are undefined, so a document that stays outside the index costs no
        // statement.
        if (old === key) continue
        if (old !== undefined) this.statements.remove.run([index.id, bytes(old)])
        if (key !== undefined) this.statements.add.run([index.id, bytes(key), parent, id])
      }
    }
  }

  private indexFor(query: Query): Index {
    const scope = query.group ? groupScope(query.collection!) : query.collectionPath
    const shape = String(query.shape)
    return this.byScope.get(scope)?.get(shape) ?? this.build(query, scope, shape)
  }

  private build(query: Query, scope: string, shape: string): Index {
    // The index row and its entries are stored together or not at all. Registering waits for the
    // transaction, or a failed build would leave an index in memory that the database lacks.
    const index = this.database.transaction(() => {
      const { lastInsertRowid } = this.statements.create.run([scope, shape])
      const index = { id: Number(lastInsertRowid), shape: query.shape }
      const documents = query.group
        ? this.statements.group.iterate([query.collection!])
        : this.statements.collection.iterate([scope])
      for (const row of documents as Iterable<{ parent: string; id: string; fields: string }>) {
        const fields = JSON.parse(row.fields) as Fields
        const key = index.shape.keyOf({ path: `${row.parent}/${row.id}`, fields })
        // Documents for which the shape gives no key stay out of the index.
        if (key !== undefined) this.statements.add.run([index.id, bytes(key), row.parent, row.id])
      }
      return index
    })()
    return this.register(scope, shape, index)
  }

  private register(scope: string, shape: string, index: Index): Index {
    if (!this.byScope.has(scope)) this.byScope.set(scope, new Map())
    this.byScope.get(scope)!.set(shape, index)
    return index
  }
}
