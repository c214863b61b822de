import { kvStorage } from '#/platform/storage'

/**
 * Returns what brings back the edits that wait now: as if the phone had been closed before it could note
 * that the cloud has them.
 */
export function keepForLater(name: string): () => void {
  const kept = kvStorage.keys(name).map(key => [key, kvStorage.getString(key)!] as const)
  return () => {
    for (const [key, text] of kept) kvStorage.set(key, text)
  }
}
