import { GROUP_END, GROUP_START } from '#/domain/home-table/home-table'

/** Markers have no name of their own, so they take that of the row beside them. */
export function nameEntry(entry: string, index: number, entries: readonly string[]): string {
  if (entry === GROUP_START) return `${entry} ${entries[index + 1]}`
  if (entry === GROUP_END) return `${entry} ${entries[index - 1]}`
  return entry
}
