/*
 * Turns snapshots and cached texts into items of the kind passed in, one entry at a time, so that
 * a damaged entry costs just itself.
 */
import type { RecordKind, RecordSnapshot } from '#/domain/record'
import { reportError } from '#/platform/diagnostics'

/** Damaged records are reported and left out. */
function readEach<Source, Item>(
  sources: readonly Source[],
  read: (source: Source) => unknown,
  label: (source: Source) => string,
): Item[] {
  const items: Item[] = []
  for (const source of sources) {
    try {
      items.push(read(source) as Item)
    } catch (error) {
      reportError(error, label(source))
    }
  }
  // Readable items keep the order of their sources, but their indexes shift after a damaged one.
  return items
}

export const readRecords = <Item>(
  Kind: RecordKind<Item>,
  snapshots: readonly RecordSnapshot[],
  label: string,
): Item[] =>
  readEach(
    snapshots,
    snapshot => Kind.from(snapshot),
    snapshot => `${label} ${snapshot.ref.path}`,
  )

/**
 * A trial read whose result is dropped; unlike the lists, it reports nothing.
 */
export function isReadable<Item>(Kind: RecordKind<Item>, snapshot: RecordSnapshot): boolean {
  try {
    Kind.from(snapshot)
    return true
  } catch {
    return false
  }
}

export const readCachedRecords = <Item>(Kind: RecordKind<Item>, texts: readonly string[]): Item[] =>
  readEach(
    texts,
    text => Kind.deserialize(text),
    () => 'unreadable cache text',
  )
