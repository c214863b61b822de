/** Takes a client's writes one after the other, and acknowledges each when it is on the disk. */
import type { Caller } from './callers'
import { aList, anObject } from './input'
import { commitWrites, type Service } from './service'
import type { Conversation, Outlet } from './stream'

/** Clients only hand the token back: what they sent is numbered by what carries it. */
const STREAM_TOKEN = Buffer.from('writes').toString('base64')

export class Writing implements Conversation {
  private isOpen = false
  private isClosed = false
  /** Answers leave in the order of the writes. */
  private answered: Promise<void> = Promise.resolve()

  constructor(
    private readonly service: Service,
    private readonly caller: Caller,
    private readonly outlet: Outlet,
  ) {}

  receive(input: unknown): void {
    // After a refusal the client sends everything again on a new stream, what is under way included.
    if (this.isClosed) return
    if (!this.isOpen) {
      this.isOpen = true
      this.outlet.send({ streamId: '1', streamToken: STREAM_TOKEN })
      return
    }
    try {
      const writes = aList(anObject(input, 'A request').writes, 'Writes')
      const { answer, flushed } = commitWrites(this.service, this.caller, writes)
      this.answer(flushed, () => this.outlet.send({ streamToken: STREAM_TOKEN, ...answer }))
    } catch (cause) {
      this.isClosed = true
      this.answer(Promise.reject(cause), () => {})
    }
  }

  close(): void {
    this.isClosed = true
  }

  private answer(done: Promise<void>, send: () => void): void {
    this.answered = Promise.all([done, this.answered]).then(send, cause => {
      this.isClosed = true
      this.outlet.fail(cause)
    })
  }
}
