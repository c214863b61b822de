/**
 * Without a network the client answers a query with whatever copies the phone happens to have. Such
 * an answer may be shown, but nothing may be concluded from what it lacks, or written from it.
 */
import { database, doc, onSnapshot } from '#/platform/documents'

/** The items that a query found. Lists made from it do not carry the flag. */
export type Answer<Item> = Item[] & {
  /** The cloud itself has answered: nothing is missing or old. */
  readonly isConfirmed: boolean
}

export const asAnswer = <Item>(items: readonly Item[], isConfirmed: boolean): Answer<Item> =>
  Object.defineProperty([...items], 'isConfirmed', { value: isConfirmed }) as Answer<Item>

export const areConfirmed = (answers: readonly Answer<unknown>[]): boolean =>
  answers.every(({ isConfirmed }) => isConfirmed)

/** A count, or a read of one document that the phone lacks, fails like this without a network. */
export const isUnreachable = (error: unknown): boolean =>
  String((error as { code?: unknown } | null)?.code).endsWith('unavailable')

let stopLast = () => {}

/**
 * Resolves when the cloud can be reached: after one round trip, or once the network is back. The last
 * listener stays open, so that while the cloud answers, the next call resolves at once.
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

/** Asks until the cloud itself has answered, however long that takes: never wait for it on screen. */
export async function whenConfirmed<Item>(ask: () => Promise<Answer<Item>>): Promise<Answer<Item>> {
  while (true) {
    const answer = await ask()
    if (answer.isConfirmed) return answer
    await untilCloudAnswers()
  }
}
