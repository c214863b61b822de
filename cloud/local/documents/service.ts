/** Shared by the HTTP and the gRPC server. */
import type { Caller } from './callers'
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

/** Wait for `flushed` before sending the answer. */
export function commitWrites(
  { names, store, guard }: Service,
  caller: Caller,
  writes: unknown[],
): { answer: object; flushed: Promise<void> } {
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
