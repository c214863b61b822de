/**
 * What one person has stored must not weigh on others: schedules, triggers and other people's apps
 * read it page by page, and no further than this.
 */
export interface Reach {
  documents: number
  bytes: number
}

interface Stored {
  data(): unknown
}

type ReadPage<Found> = (length: number, after: Found | undefined) => Promise<Found[]>

/** Most people's whole week. */
const LONGEST_PAGE = 200

/**
 * Takes the first documents, as far as they fit. The last page may go past the bytes: each document
 * is bounded by the access rules. So ask for what matters most first. Answers whether that was all.
 */
export async function takePages<Found extends Stored>(
  { documents, bytes }: Reach,
  readPage: ReadPage<Found>,
  take: (page: Found[]) => unknown,
): Promise<boolean> {
  let [read, size] = [0, 0]
  let last: Found | undefined
  while (read < documents && size < bytes) {
    const length = Math.min(LONGEST_PAGE, documents - read)
    const page = await readPage(length, last)
    await take(page)
    if (page.length < length) return true
    read += page.length
    last = page.at(-1)
    size += JSON.stringify(page.map(stored => stored.data())).length
  }
  return false
}

export async function readWithin<Found extends Stored>(
  reach: Reach,
  readPage: ReadPage<Found>,
): Promise<Found[]> {
  const found: Found[] = []
  await takePages(reach, readPage, page => found.push(...page))
  return found
}
