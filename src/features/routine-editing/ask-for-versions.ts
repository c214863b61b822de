import { waitAtMost } from '#/domain/wait'

/** Offline, the cloud's client can take ten seconds to fail. */
const PATIENCE = 2_000

interface VersionSource<Bounds, Version> {
  list(bounds: Bounds): Promise<Version[]>
  listKnown(bounds: Bounds): Promise<Version[]>
}

/**
 * Requests all versions of a routine or group, because the store lacks those after the visible
 * week. Call it when the form opens, and the returned function on saving. If the cloud is slow,
 * that function returns the cached versions, if there are any.
 */
export function askForVersions<Bounds, Version>(
  repository: VersionSource<Bounds, Version>,
  bounds: Bounds,
): () => Promise<Version[]> {
  const asked = repository.list(bounds).catch(() => undefined)
  const inTime = waitAtMost(PATIENCE, asked)
  // A late answer still counts if it arrives before saving.
  return async () =>
    (await Promise.race([asked, inTime])) ?? repository.listKnown(bounds).catch(() => [])
}
