import { kvStorage } from '#/platform/storage'

/**
 * Returns a function that restores the current edits, as if the app had closed before it could
 * remove them from the queue.
 */
export function keepForLater(name: string): () => void {
  const kept = kvStorage.keys(name).map(key => [key, kvStorage.getString(key)!] as const)
  return () => {
    for (const [key, text] of kept) kvStorage.set(key, text)
  }
}
