/*
 * Keeps all documents as rows of one SQL table and answers reads, queries and commits from it. A
 * commit works out its changes in memory, one write after another, then stores them in a single
 * transaction together with their index entries, and finally hands the result to the listeners. A
 * query either scans rows or searches an index. A deleted document keeps its row without fields,
 * so that `changesSince` can report the deletion.
 */
import type { Fields } from './changes'
import type { DataFile } from './data-file'
import { Indexes } from './indexes'
import type { Journal } from './journal'
import { splitPath } from './names'
import type { Query } from './query'
import { toTimestamp } from './times'
import { writeFields } from './values'
import { applyWrite, type Change, type Commit, type StoredDocument, type Write } from './writes'

/** Its methods throw to deny access. */
export interface Authority {
  checkRead(path: string, document: StoredDocument | undefined): void
  /** Called before the write's precondition is checked. */
  checkWrite(change: Change, presumesStored: boolean): void
}

interface Row {
  parent: string
  id: string
  fields: string | null
  created: number
  updated: number
}

/** Collections up to this size are scanned. Larger ones get an index for each shape of query. */
const SMALL_COLLECTION = 200

export class DocumentStore {
  /**
   * Moves only after a commit has stored something, so a failed or empty one leaves it alone.
   */
  lastCommit: number
  private lastTime: number
  private readonly indexes: Indexes
  private readonly statements
  private readonly listeners = new Set<(commit: Commit) => void>()

  constructor(
    private readonly file: DataFile,
    private readonly journal?: Journal,
  ) {
    const { database } = file
    this.indexes = new Indexes(database)
    const columns = 'SELECT parent, id, fields, created, updated FROM documents'
    const prepare = (sql: string) => database.prepare(sql)
    this.statements = {
      begin: prepare('BEGIN IMMEDIATE'),
      commit: prepare('COMMIT'),
      rollback: prepare('ROLLBACK'),
      get: prepare(`${columns} WHERE parent = ? AND id = ?`),
      put: prepare('INSERT OR REPLACE INTO documents VALUES (?, ?, ?, ?, ?)'),
      collection: prepare(`${columns} WHERE parent = ? AND fields IS NOT NULL`),
      below: prepare(`${columns} WHERE parent >= ? AND parent < ? AND fields IS NOT NULL`),
      size: prepare(
        'SELECT count(*) AS size FROM (SELECT 1 FROM documents WHERE parent = ? LIMIT ?)',
      ),
      changes: prepare(`${columns} WHERE updated > ? ORDER BY updated LIMIT ?`),
      parents: prepare(
        'SELECT DISTINCT parent FROM documents WHERE parent >= ? AND parent < ? AND fields IS NOT NULL',
      ),
      last: prepare('SELECT max(updated) AS last FROM documents'),
    }
    // On an empty table, `max` still gives one row, with null, so the creation time of the file is
    // used.
    const [row] = this.statements.last.all([]) as { last: number | null }[]
    this.lastCommit = row?.last ?? file.created
    // If the clock went back, one second covers the times given out since the last commit or start.
    this.lastTime = Math.max(this.lastCommit + 1_000_000, Date.now() * 1000)
    // The next start finds the time of this one here, as if a document had been deleted.
    this.statements.put.run(['', 'start', null, 0, this.lastTime])
  }

  /**
   * Never goes back, even if the clock does, because clients ignore data older than their own. Never
   * repeats, because tabs that share a cache only look there for data newer than their own.
   */
  nextTime(): number {
    return ++this.lastTime
  }

  get(path: string): StoredDocument | undefined {
    const { parent, id } = splitPath(path)
    const [row] = this.statements.get.all([parent, id]) as Row[]
    return row && toDocument(row)
  }

  run(query: Query): StoredDocument[] {
    // With offset 20 and limit 10, a search must find 30 results, because the slice drops the
    // first 20.
    const end = query.offset + query.limit
    const found = this.isSmall(query) ? this.scan(query) : this.search(query, end)
    return found.slice(query.offset, end)
  }

  /** Returns undefined if there are more changes than `most`, or if the time is out of range. */
  changesSince(time: number, most: number): Change[] | undefined {
    if (time < this.file.created || time > this.lastCommit) return undefined
    // Asks for one row too many, to tell exactly `most` changes from more: with 100, a row 101
    // means undefined.
    const rows = this.statements.changes.all([time, most + 1]) as Row[]
    if (rows.length > most) return undefined
    // A row knows only the latest state, so several changes of a document arrive as one, without
    // `before`.
    return rows.map(row => ({ path: `${row.parent}/${row.id}`, after: toDocument(row) }))
  }

  /**
   * Takes the first name below the document from each longer path: for `users/1`, rows in
   * `users/1/posts` and `users/1/posts/2/likes` both give `posts`, even if no post itself is
   * stored.
   */
  collectionsOf(parent: string): string[] {
    const [from, to] = rangeBelow(parent)
    const rows = this.statements.parents.all([from, to]) as Row[]
    return [...new Set(rows.map(row => row.parent.slice(from.length).split('/')[0]!))].sort()
  }

  commit(writes: Write[], authority?: Authority): Commit {
    // The clock decides unless it lags behind a time already given out, for instance at a second
    // commit in the same millisecond.
    const time = Math.max(this.nextTime(), Date.now() * 1000)
    const now = { timestampValue: toTimestamp(Date.now() * 1000) }
    const changes = new Map<string, Change>()
    const transformResults = writes.map(write => {
      const known = changes.get(write.path)
      // Later writes see what earlier ones of the commit left. The test is on `known`, not on its
      // `after`, because a document deleted earlier in the commit must not be read from the table
      // again.
      const before = known ? known.after : this.get(write.path)
      if (write.isVerification) {
        authority?.checkRead(write.path, before)
        write.check(before)
        return []
      }
      // Nothing is stored until every write has passed, so a throw leaves the table untouched. The
      // result is computed first because the authority judges the document as it would become.
      const result = applyWrite(write, before, now)
      const after = result.fields && {
        path: write.path,
        fields: result.fields,
        createTime: before?.createTime ?? time,
        updateTime: time,
      }
      // Without a precondition, whether the document exists decides if the write presumes a stored
      // one.
      authority?.checkWrite(
        { path: write.path, before, after },
        write.presumesStored ?? before !== undefined,
      )
      write.check(before)
      // Compares identity, not content. Deleting a missing document also ends here, with undefined
      // on both sides.
      if (result.fields === before?.fields) return result.transformResults
      // Keeps the state from before the commit, so two writes to a document become one change.
      changes.set(write.path, { path: write.path, before: known ? known.before : before, after })
      return result.transformResults
    })

    if (changes.size) {
      this.store([...changes.values()], time)
      this.lastCommit = this.lastTime = time
    }
    // Without changes, the time is that of the previous commit and the list is empty, yet the
    // listeners are still called.
    const commit = {
      time: this.lastCommit,
      changes: [...changes.values()],
      transformResults,
      flushed: this.file.flush(),
    }
    for (const listener of this.listeners) listener(commit)
    return commit
  }

  /** Listeners must not throw, because the commit has already happened. */
  onCommit(listener: (commit: Commit) => void): () => void {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  /**
   * One transaction holds the rows and index entries of all changes. A document that is too large
   * makes `writeFields` throw in the middle, which undoes the changes before it.
   */
  private store(changes: Change[], time: number): void {
    const { begin, commit, rollback, put } = this.statements
    begin.run([])
    try {
      for (const change of changes) {
        const { path, before, after } = change
        const { parent, id } = splitPath(path)
        put.run([
          parent,
          id,
          after ? writeFields(after.fields) : null,
          after?.createTime ?? 0,
          time,
        ])
        this.indexes.update(parent, id, before, after)
        this.journal?.add(change, time)
      }
      commit.run([])
    } catch (cause) {
      // A full disk has already ended the transaction.
      if (this.file.database.inTransaction) rollback.run([])
      throw cause
    }
  }

  /**
   * Counts at most 201 rows, those of deleted documents included. A group query is not counted:
   * with a collection name it uses an index, without one it scans.
   */
  private isSmall({ group, collection, collectionPath }: Query): boolean {
    if (group) return !collection
    const [row] = this.statements.size.all([collectionPath, SMALL_COLLECTION + 1]) as {
      size: number
    }[]
    return row!.size <= SMALL_COLLECTION
  }

  private scan(query: Query): StoredDocument[] {
    const rows = query.group
      ? this.statements.below.all(rangeBelow(query.parent))
      : this.statements.collection.all([query.collectionPath])
    return (rows as Row[])
      .map(row => toDocument(row)!)
      .flatMap(document => {
        const order = query.match(document)
        return order === undefined ? [] : [{ document, order }]
      })
      .sort((a, b) => (a.order < b.order ? -1 : 1))
      .map(({ document }) => document)
  }

  /**
   * Reads each range in key order and stops after `most` results, because no range can contribute
   * more to the final slice.
   */
  private search(query: Query, most: number): StoredDocument[] {
    const found = query.ranges.flatMap(range => {
      const results: { document: StoredDocument; order: string }[] = []
      for (const { parent, id, key } of this.indexes.entries(query, range)) {
        const document = this.get(`${parent}/${id}`)
        if (!document || !query.covers(document.path) || !query.accepts(document)) continue
        if (results.push({ document, order: key.slice(range.prefix.length) }) >= most) break
      }
      return results
    })
    // A single range is already in order; several have to be merged.
    if (query.ranges.length > 1) found.sort((a, b) => (a.order < b.order ? -1 : 1))
    return found.map(({ document }) => document)
  }
}

function toDocument(row: Row): StoredDocument | undefined {
  if (row.fields === null) return undefined
  return {
    path: `${row.parent}/${row.id}`,
    fields: JSON.parse(row.fields) as Fields,
    createTime: row.created,
    updateTime: row.updated,
  }
}

/** The range of paths below a document. '0' is the character after '/'. */
const rangeBelow = (parent: string): [string, string] =>
  parent ? [`${parent}/`, `${parent}0`] : ['', '\uffff']
