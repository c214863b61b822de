import { safeParseJSON } from '#/domain/json'
import { kvStorage } from '#/platform/storage'

const RECENT_COUNT_KEY = 'RECENT_COUNT_KEY'
const LONGEST = 5

/** The whole number that a text begins with; null where there is none. */
export const readCount = (text: string): number | null => {
  const count = Number.parseInt(text, 10)
  return count >= 0 ? count : null
}

export function getRecentCounts(): string[] {
  const stored: unknown = safeParseJSON(kvStorage.getString(RECENT_COUNT_KEY) ?? '')
  if (!Array.isArray(stored)) return []
  return stored.map(text => readCount(String(text))).flatMap(count => count?.toString() ?? [])
}

/** The newest first, and none twice. */
export function keepRecentCount(count: number): void {
  const counts = new Set([String(count), ...getRecentCounts()])
  kvStorage.set(RECENT_COUNT_KEY, JSON.stringify([...counts].slice(0, LONGEST)))
}
