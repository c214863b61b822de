import { waitAtMost } from '#/domain/wait'

/** Offline, the cloud's client can take ten seconds to fail. */
const PATIENCE = 2_000

interface VersionSource<Bounds, Version> {
  list(bounds: Bounds): Promise<Version[]>
  listKnown(bounds: Bounds): Promise<Version[]>
}

/**
 * Requests all versions of a routine or group, because the store has none from after the visible
 * week. Call this when the form opens, and call the returned function to get the versions when
 * saving. If the cloud is slow, it falls back to the cached versions.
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
