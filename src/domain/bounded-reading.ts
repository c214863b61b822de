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

const LONGEST_PAGE = 100

/**
 * The first documents, as far as they fit. The last page may go past the bytes: each document is
 * bounded by the access rules. So ask for what matters most first.
 */
export async function readWithin<Found extends Stored>(
  { documents, bytes }: Reach,
  readPage: (length: number, after: Found | undefined) => Promise<Found[]>,
): Promise<Found[]> {
  const found: Found[] = []
  let size = 0
  while (found.length < documents && size < bytes) {
    const length = Math.min(LONGEST_PAGE, documents - found.length)
    const page = await readPage(length, found.at(-1))
    found.push(...page)
    if (page.length < length) break
    size += JSON.stringify(page.map(stored => stored.data())).length
  }
  return found
}
