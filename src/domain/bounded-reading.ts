/**
 * Limits how much of one person's data is read, so that it cannot slow down schedules, triggers and
 * other people's apps.
 */
export interface Reach {
  documents: number
  bytes: number
  /** The length of the first page, which is enough for most people. */
  usual?: number
}

/** For data that must be read to the end. */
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
 * Reads the first documents within the limits, so sort the most important ones first. A document's
 * size is only known after reading it. So the first page is short, and each later page is at most
 * twice as long and should fit into the remaining bytes. Returns whether all documents were read.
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
