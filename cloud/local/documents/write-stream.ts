/** Applies a client's writes in order, and acknowledges each when it is on the disk. */
import type { Caller } from './callers'
import { aList, anObject } from './input'
import { commitWrites, type Service } from './service'
import type { Conversation, Outlet } from './stream'

/** Clients only send this token back. The transport numbers their messages. */
const STREAM_TOKEN = Buffer.from('writes').toString('base64')

export class Writing implements Conversation {
  private isOpen = false
  private isClosed = false
  /** Responses are sent in the order of the writes. */
  private answered: Promise<void> = Promise.resolve()

  constructor(
    private readonly service: Service,
    private readonly caller: Caller,
    private readonly outlet: Outlet,
  ) {}

  receive(input: unknown): void {
    // After an error the client sends all pending writes again on a new stream.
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
