import { waitAtMost } from '#/domain/wait'

/** Without a network the cloud's client takes up to ten seconds to say so. */
const PATIENCE = 2_000

interface VersionSource<Bounds, Version> {
  list(bounds: Bounds): Promise<Version[]>
  listKnown(bounds: Bounds): Promise<Version[]>
}

/**
 * Asks for all versions of a routine or a group; the store lacks those after the visible week. Ask
 * when the form opens, and call the returned function when it saves. When the cloud is late, what
 * the phone knows has to do; the list is empty when that is nothing.
 */
export function askForVersions<Bounds, Version>(
  repository: VersionSource<Bounds, Version>,
  bounds: Bounds,
): () => Promise<Version[]> {
  const asked = repository.list(bounds).catch(() => undefined)
  const inTime = waitAtMost(PATIENCE, asked)
  // An answer that was late may still have come before the save.
  return async () =>
    (await Promise.race([asked, inTime])) ?? repository.listKnown(bounds).catch(() => [])
}
