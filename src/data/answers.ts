/**
 * Offline, the client answers queries from its cache, which can be incomplete or stale. Show such
 * an answer, but conclude nothing from missing items, and write nothing that is based on it.
 */
import { database, doc, onSnapshot } from '#/platform/documents'

/** A query's result. Lists that are derived from it lose the flag. */
export type Answer<Item> = Item[] & {
  /** Whether the answer came from the cloud, so that it is complete and current. */
  readonly isConfirmed: boolean
}

export const asAnswer = <Item>(items: readonly Item[], isConfirmed: boolean): Answer<Item> =>
  Object.defineProperty([...items], 'isConfirmed', { value: isConfirmed }) as Answer<Item>

export const areConfirmed = (answers: readonly Answer<unknown>[]): boolean =>
  answers.every(({ isConfirmed }) => isConfirmed)

/** The error of offline counts, and of offline reads of single documents that are not cached. */
export const isUnreachable = (error: unknown): boolean =>
  String((error as { code?: unknown } | null)?.code).endsWith('unavailable')

let stopLast = () => {}

/**
 * Resolves after one round trip, or when the network is back. The last listener stays open, so that
 * the next call resolves immediately while the connection lasts.
 */
export const untilCloudAnswers = (): Promise<void> =>
  new Promise((resolve, reject) => {
    const stop = onSnapshot(
      doc(database, 'health_check/check'),
      { includeMetadataChanges: true },
      ({ metadata }) => {
        if (metadata.fromCache || stop === stopLast) return
        stopLast()
        stopLast = stop
        resolve()
      },
      reject,
    )
  })

/** Repeats a query until the cloud answers. Offline, this can take hours, so never block the UI. */
export async function whenConfirmed<Item>(ask: () => Promise<Answer<Item>>): Promise<Answer<Item>> {
  while (true) {
    const answer = await ask()
    if (answer.isConfirmed) return answer
    await untilCloudAnswers()
  }
}
