/**
 * What one person has stored must not weigh on others: schedules, triggers and other people's apps
 * read it page by page, and no further than this.
 */
export interface Reach {
  documents: number
  bytes: number
  /** What most people have of it, read in one go. */
  usual?: number
}

/** For what has to be gone through to its end. */
export const EVERYTHING: Reach = {
  documents: Number.POSITIVE_INFINITY,
  bytes: Number.POSITIVE_INFINITY,
}

interface Stored {
  data(): unknown
}

type ReadPage<Found> = (length: number, after: Found | undefined) => Promise<Found[]>

const USUAL = 25
const LONGEST_PAGE = 150

/**
 * Takes the first documents, as far as they fit. Nothing tells a document's weight before it is
 * there, so the first page is short, and each further one at most twice as long and by the last
 * one's weight no heavier than what is left. Ask for what matters most first. Answers whether that
 * was all.
 */
export async function takePages<Found extends Stored>(
  { documents, bytes, usual = USUAL }: Reach,
  readPage: ReadPage<Found>,
  take: (page: Found[]) => unknown,
): Promise<boolean> {
  let [read, size, length] = [0, 0, usual]
  let last: Found | undefined
  while (read < documents && size < bytes) {
    length = Math.min(length, documents - read)
    const page = await readPage(length, last)
    await take(page)
    if (page.length < length) return true
    read += page.length
    last = page.at(-1)
    const weight = JSON.stringify(page.map(stored => stored.data())).length
    size += weight
    const fitting = Math.ceil(((bytes - size) * page.length) / weight)
    length = Math.min(2 * length, LONGEST_PAGE, fitting)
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
