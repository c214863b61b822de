import { reportError } from '#/platform/diagnostics'
import type { RecordSnapshot } from './record'

/** Lists of records, from the cloud and from the cache: one damaged record costs only itself. */
interface RecordReader<Item> {
  from(snapshot: RecordSnapshot): Item
  deserialize(text: string): Item
}

function readEach<Source, Item>(
  sources: readonly Source[],
  read: (source: Source) => Item,
  describe: (source: Source) => string,
): Item[] {
  const items: Item[] = []
  for (const source of sources) {
    try {
      items.push(read(source))
    } catch (error) {
      reportError(error, `unreadable record left out: ${describe(source)}`)
    }
  }
  return items
}

export const readRecords = <Item>(
  recordClass: Pick<RecordReader<Item>, 'from'>,
  snapshots: readonly RecordSnapshot[],
): Item[] =>
  readEach(
    snapshots,
    snapshot => recordClass.from(snapshot),
    snapshot => snapshot.ref.path,
  )

/** The cache keeps each record as a text of its own. */
export const readCachedRecords = <Item>(
  recordClass: Pick<RecordReader<Item>, 'deserialize'>,
  texts: readonly string[],
): Item[] =>
  readEach(
    texts,
    text => recordClass.deserialize(text),
    () => 'cache',
  )
