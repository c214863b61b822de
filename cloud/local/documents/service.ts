/** Shared by the HTTP and the gRPC server. */
import type { Caller } from './callers'
import { invalid } from './errors'
import type { Guard } from './guard'
import type { Names } from './names'
import type { DocumentStore } from './store'
import { toTimestamp } from './times'
import { type Commit, readWrite } from './writes'

export interface Service {
  names: Names
  store: DocumentStore
  guard: Guard
}

/** The hosted cloud limits the size of a commit, but not the number of its writes. */
const MAX_COMMIT_BYTES = 10 * 1024 * 1024

/** Wait for `flushed` before sending the answer. */
export function commitWrites(
  { names, store, guard }: Service,
  caller: Caller,
  writes: unknown[],
): { answer: object; flushed: Promise<void> } {
  // Measured as browsers send it. Over gRPC, the same commit is smaller.
  if (Buffer.byteLength(JSON.stringify(writes)) > MAX_COMMIT_BYTES)
    throw invalid('The commit is larger than 10 MiB.')
  const lookedUp = new Set<string>()
  const commit: Commit = store.commit(
    writes.map(write => readWrite(write, names)),
    {
      checkRead: (path, document) => guard.checkRead(caller, path, document),
      checkWrite: (...change) => guard.checkWrite(caller, lookedUp, ...change),
    },
  )
  const commitTime = toTimestamp(commit.time)
  const writeResults = commit.transformResults.map(transformResults => ({
    updateTime: commitTime,
    transformResults,
  }))
  return { answer: { writeResults, commitTime }, flushed: commit.flushed }
}
