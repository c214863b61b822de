/**
 * Two-way streams for browsers. The client posts its messages. The server sends its messages in the
 * response to a request that stays open. Both number them, so that lost ones can be sent again.
 */
import { randomUUID } from 'node:crypto'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { describeError, toStatusError } from './errors'
import { parseJson } from './input'
import type { Conversation, Outlet } from './stream'

export type OpenConversation = (outlet: Outlet, authorization: string | undefined) => Conversation

const HEARTBEAT = 30_000
/** A channel closes when its client has had no request open for this long. */
const PATIENCE = 120_000
const MOST_UNCONFIRMED = 1000

const PLAIN = { 'Content-Type': 'text/plain; charset=utf-8', 'Cache-Control': 'no-store' }

/** The length is in UTF-16 units, as the client expects. */
const framed = (payload: unknown) => {
  const text = JSON.stringify(payload)
  return `${text.length}\n${text}`
}

class Channel implements Outlet {
  readonly id = randomUUID()
  lastNumber = 0
  private conversation: Conversation | undefined
  private unconfirmed: { number: number; message: unknown }[] = []
  private nextReceived = 0
  /** The open response that messages are written to, and the number of the last one written. */
  private held: ServerResponse | undefined
  private lastWritten = 0
  private isStreamed = true
  private isFlushing = false
  private readonly heartbeat = setInterval(() => this.push(['noop']), HEARTBEAT)
  private farewell = setTimeout(() => this.close(), PATIENCE)

  constructor(private readonly onClose: () => void) {}

  start(open: OpenConversation, form: URLSearchParams): void {
    try {
      this.conversation = open(this, readAuthorization(form))
    } catch (cause) {
      this.fail(cause)
    }
    this.receive(form)
  }

  receive(form: URLSearchParams): void {
    const first = Number(form.get('ofs') ?? 0)
    for (let i = 0; form.has(`req${i}___data__`); i++) {
      if (first + i < this.nextReceived) continue
      this.nextReceived = first + i + 1
      try {
        this.conversation?.receive(parseJson(form.get(`req${i}___data__`)!))
      } catch (cause) {
        this.fail(cause)
      }
    }
  }

  send(message: object): void {
    this.push([message])
  }

  fail(cause: unknown): void {
    this.push([{ error: describeError(toStatusError(cause)) }])
    this.conversation?.close()
    this.conversation = undefined
  }

  /** The client has received all messages up to this number. */
  confirm(number: number): void {
    this.unconfirmed = this.unconfirmed.filter(message => message.number > number)
  }

  /** Sends all unconfirmed messages, and every new one from then on. */
  hold(response: ServerResponse, isStreamed: boolean): void {
    this.held?.end()
    clearTimeout(this.farewell)
    response.on('close', () => {
      if (this.held !== response) return
      this.held = undefined
      this.farewell = setTimeout(() => this.close(), PATIENCE)
    })
    response.writeHead(200, PLAIN)
    this.held = response
    this.isStreamed = isStreamed
    this.lastWritten = 0
    if (this.unconfirmed.length) this.flush()
    // Shows the client that no proxy buffers the response.
    else this.push(['noop'])
  }

  close(): void {
    clearInterval(this.heartbeat)
    clearTimeout(this.farewell)
    this.conversation?.close()
    this.conversation = undefined
    this.held?.end()
    this.onClose()
  }

  private push(message: unknown): void {
    this.unconfirmed.push({ number: ++this.lastNumber, message })
    if (this.isFlushing) return
    // Messages caused by the same request or commit are sent together.
    this.isFlushing = true
    queueMicrotask(() => {
      this.isFlushing = false
      this.flush()
    })
  }

  private flush(): void {
    const messages = this.unconfirmed.filter(({ number }) => number > this.lastWritten)
    if (!this.held || !messages.length) return
    this.lastWritten = this.lastNumber
    this.held.write(framed(messages.map(({ number, message }) => [number, message])))
    // The client then opens a new request, which confirms what it has received.
    if (!this.isStreamed || this.unconfirmed.length > MOST_UNCONFIRMED) this.held.end()
  }
}

/** The client sends its headers, including the token, inside its first message. */
const readAuthorization = (form: URLSearchParams): string | undefined =>
  /^Authorization:\s*(.*)$/im.exec(form.get('headers') ?? '')?.[1]?.trim()

export class Channels {
  private readonly open = new Map<string, Channel>()

  answer(
    { method, url }: IncomingMessage,
    response: ServerResponse,
    form: URLSearchParams,
    converse: OpenConversation,
  ): void {
    const address = new URL(url!, 'http://localhost').searchParams
    const id = address.get('SID')
    if (!id) {
      const channel = new Channel(() => this.open.delete(channel.id))
      this.open.set(channel.id, channel)
      channel.start(converse, form)
      response.writeHead(200, { ...PLAIN, 'X-HTTP-Session-Id': channel.id })
      response.end(framed([[0, ['c', channel.id, '', 8, 12, HEARTBEAT]]]))
      return
    }

    const channel = this.open.get(id)
    if (!channel) {
      // The server has restarted. The client opens a new channel.
      response.writeHead(400, PLAIN).end('Unknown SID')
      return
    }
    channel.confirm(Number(address.get('AID')) || 0)
    if (address.get('TYPE') === 'terminate') {
      channel.close()
      response.writeHead(200, PLAIN).end()
    } else if (method === 'GET') {
      channel.hold(response, address.get('CI') !== '1')
    } else {
      channel.receive(form)
      response.writeHead(200, PLAIN).end(framed([1, channel.lastNumber, 0]))
    }
  }

  close(): void {
    for (const channel of this.open.values()) channel.close()
  }
}
