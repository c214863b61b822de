import { GROUP_END, GROUP_START } from '#/domain/home-table/home-table'

/** Returns a React key. Group markers are not unique, so they use the row next to them. */
export function nameEntry(entry: string, index: number, entries: readonly string[]): string {
  if (entry === GROUP_START) return `${entry} ${entries[index + 1]}`
  if (entry === GROUP_END) return `${entry} ${entries[index - 1]}`
  return entry
}
