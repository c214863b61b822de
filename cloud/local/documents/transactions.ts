/**
 * A transaction remembers its reads. If one of them has a different result at the end, the client
 * has to run the transaction again.
 */
import { randomUUID } from 'node:crypto'
import { StatusError } from './errors'

type Read = () => string | number | undefined

/** Drops the transactions of clients that went away. */
const LIFETIME = 60_000

export class Transactions {
  private readonly open = new Map<unknown, { read: Read; result: ReturnType<Read> }[]>()

  begin(): string {
    const transaction = Buffer.from(randomUUID()).toString('base64')
    this.open.set(transaction, [])
    setTimeout(() => this.forget(transaction), LIFETIME).unref()
    return transaction
  }

  remember(transaction: unknown, read: Read): void {
    if (!transaction) return
    this.find(transaction).push({ read, result: read() })
  }

  /** Nothing else runs between this check and the commit. */
  finish(transaction: unknown): void {
    if (!transaction) return
    const reads = this.find(transaction)
    this.forget(transaction)
    if (reads.some(({ read, result }) => read() !== result))
      throw new StatusError('ABORTED', 'What the transaction read has changed. Please try again.')
  }

  forget(transaction: unknown): void {
    this.open.delete(transaction)
  }

  private find(transaction: unknown) {
    const reads = this.open.get(transaction)
    if (!reads) throw new StatusError('ABORTED', 'The transaction is not open. Please try again.')
    return reads
  }
}
