/** Opens the database file of the documents and flushes writes to the disk. */
import { randomBytes } from 'node:crypto'
import { close, existsSync, fdatasync, mkdirSync, openSync, renameSync } from 'node:fs'
import { join } from 'node:path'
import { promisify } from 'node:util'
import Database from 'libsql'

/** These identify the file as ours, and the version of its tables. */
const APPLICATION_ID = 0x44617976
const FORMAT = 1

const TABLES = `
  CREATE TABLE about (project TEXT NOT NULL, created INTEGER NOT NULL);
  -- Deleted documents keep a row without fields, so that returning clients learn about them.
  CREATE TABLE documents (
    parent TEXT NOT NULL,
    id TEXT NOT NULL,
    fields TEXT,
    created INTEGER NOT NULL,
    updated INTEGER NOT NULL,
    PRIMARY KEY (parent, id)
  ) WITHOUT ROWID;
  CREATE INDEX changes ON documents (updated);
  CREATE TABLE indexes (id INTEGER PRIMARY KEY, scope TEXT NOT NULL, shape TEXT NOT NULL);
  CREATE TABLE entries (
    index_id INTEGER NOT NULL,
    key BLOB NOT NULL,
    parent TEXT NOT NULL,
    id TEXT NOT NULL,
    PRIMARY KEY (index_id, key)
  ) WITHOUT ROWID;
  PRAGMA application_id = ${APPLICATION_ID};
  PRAGMA user_version = ${FORMAT};
`

export interface DataFile {
  database: Database.Database
  project: string
  /** Microseconds since 1970. */
  created: number
  /** Resolves when everything written so far survives a power cut. */
  flush(): Promise<void>
  /**
   * Must come after the last flush, since it closes the log that flushes use.
   */
  close(): void
}

/**
 * Without a folder the data lives in memory, and flushing and closing the log do nothing.
 * Otherwise the existing file is reused, and the project argument matters just for a newly created
 * one.
 */
export function openDataFile(folder: string | undefined, project: string | undefined): DataFile {
  if (!folder)
    return describe(
      create(':memory:', project),
      async () => {},
      () => {},
    )

  mkdirSync(folder, { recursive: true })
  const path = join(folder, 'documents.db')
  const database = openExisting(path) ?? create(path, project)
  // The log exists by now because both ways of opening end in prepare(), whose UPDATE writes to
  // it. Opened earlier, a new file would have no log and this would throw.
  const log = openSync(`${path}-wal`, 'r')
  return describe(database, sharedFlush(log), () => close(log))
}

function describe(
  database: Database.Database,
  flush: () => Promise<void>,
  closeLog: () => void,
): DataFile {
  // The table has a single row, inserted on creation. The project name therefore stays the same
  // across restarts.
  const [about] = database.prepare('SELECT project, created FROM about').all([]) as {
    project: string
    created: number
  }[]
  return {
    database,
    ...about!,
    flush,
    close() {
      closeLog()
      // This has to run while the connection is open. Leaving WAL mode also removes the log file,
      // which is why its descriptor is closed first.
      database.exec(UNLOCK)
      database.close()
    },
  }
}

function create(path: string, project = `dayvantor-${randomBytes(4).toString('hex')}`) {
  const database = new Database(path)
  // The tables, the identifying numbers and the row in "about" are committed together, so a crash
  // in between leaves no half-made database that passes for a complete one.
  database.exec(`BEGIN; ${TABLES}`)
  database.prepare('INSERT INTO about VALUES (?, ?)').run([project, Date.now() * 1000])
  database.exec('COMMIT')
  return prepare(database)
}

function prepare(database: Database.Database): Database.Database {
  // Runs at each opening, outside a transaction, because SQLite cannot switch to WAL within one.
  // With synchronous = NORMAL a commit does not wait for the disk, so durability depends on
  // flush(). The negative cache size is in KiB: 65536 KiB are 64 MiB.
  database.exec(`
    PRAGMA locking_mode = EXCLUSIVE;
    PRAGMA journal_mode = WAL;
    PRAGMA synchronous = NORMAL;
    PRAGMA cache_size = -65536;
    PRAGMA wal_autocheckpoint = 4000;
    CREATE TABLE IF NOT EXISTS journal (
      time INTEGER NOT NULL,
      path TEXT NOT NULL,
      change TEXT NOT NULL,
      PRIMARY KEY (time, path)
    ) WITHOUT ROWID;
    -- This write creates the log file that flushes need.
    UPDATE about SET project = project;
  `)
  return database
}

/** Unlocks the file before closing, because the library would keep the lock for a while. */
const UNLOCK = `
  PRAGMA journal_mode = DELETE;
  PRAGMA locking_mode = NORMAL;
  SELECT project FROM about;
`

/** A damaged or foreign file is renamed and never written to. */
function openExisting(path: string): Database.Database | undefined {
  if (!existsSync(path)) return undefined
  const database = new Database(path)
  const fault = findFault(database, path)
  if (!fault) return prepare(database)

  // The connection is closed before the renaming, so that SQLite no longer works on files that are
  // about to move.
  database.close()
  // Colons are replaced because Windows does not allow them in file names. The time keeps several
  // files set aside apart.
  const aside = `${path}.${new Date().toISOString().replaceAll(':', '-')}.set-aside`
  for (const ending of ['', '-wal', '-shm']) {
    if (existsSync(path + ending)) renameSync(path + ending, aside + ending)
  }
  console.error(`${path} ${fault}. It was kept as ${aside}; the local cloud begins with new data.`)
  return undefined
}

function findFault(database: Database.Database, path: string): string | undefined {
  const read = (pragma: string) =>
    Object.values((database.pragma(pragma) as object[])[0]!)[0] as unknown
  try {
    // The cheap checks of the header come first. The check of the contents reads the whole file
    // and makes sense just for our own tables.
    if (read('application_id') !== APPLICATION_ID) return 'is not a file of the local cloud'
    if (read('user_version') !== FORMAT) return 'was written by another version of the local cloud'
    return read('quick_check(1)') === 'ok' ? undefined : 'is damaged'
  } catch (cause) {
    const { message } = cause as Error
    // A locked file is healthy but in use. Throwing stops the start, whereas a returned fault
    // would make openExisting() rename the file under the running server.
    if (/locked|busy/i.test(message))
      throw new Error(`${path} is in use: another local cloud is running on this data.`)
    return `cannot be read (${message})`
  }
}

/** All writes that arrive during one flush share the next flush. */
function sharedFlush(log: number): () => Promise<void> {
  const flushToDisk = promisify(fdatasync)
  let running: Promise<unknown> = Promise.resolve()
  let next: Promise<void> | undefined
  return () => {
    // If a flush is running when writes B and C arrive, both get the same promise. It waits for
    // that flush and then covers B and C with one call.
    next ??= running.then(() => {
      // Cleared before the disk call starts, because a write that arrives during the call may not
      // be covered by it and needs another flush.
      next = undefined
      const flushed = flushToDisk(log)
      // A failed flush rejects for those who wait for it, but the chain continues, so later writes
      // still get their own attempt.
      running = flushed.catch(() => {})
      return flushed
    })
    return next
  }
}
