/** What was last entered in a field, offered again the next time. */
import { safeParseJSON } from '#/domain/json'
import { kvStorage } from '#/platform/storage'

const LONGEST = 5

export function getRecentChoices(key: string): string[] {
  const stored: unknown = safeParseJSON(kvStorage.getString(key) ?? '')
  return Array.isArray(stored) ? stored.map(String).filter(Boolean) : []
}

/** The newest first, and none twice. */
export function keepRecentChoice(key: string, choice: string): void {
  const choices = new Set([choice, ...getRecentChoices(key)])
  kvStorage.set(key, JSON.stringify([...choices].slice(0, LONGEST)))
}
