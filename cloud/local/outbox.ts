/** Push messages that a hosted cloud would send to phones: kept here, newest last. */
import { json, type Response, Router } from 'express'

/** As the server library takes it, with `token` naming the receiver's device. */
export interface PushMessage {
  token: string
  notification?: { title?: string; body?: string }
  data?: Record<string, string>
  webpush?: { notification?: object; headers?: Record<string, string> }
}

export interface SentMessage extends PushMessage {
  sentAt: string
}

const KEPT_MESSAGES = 1000

/** Put behind the app's address in the browser, it does what a tap on the notification does. */
const tapOn = ({ notification, data }: PushMessage): string =>
  `#push=${encodeURIComponent(JSON.stringify({ notification, data }))}`

export function createOutbox() {
  const messages: SentMessage[] = []
  const pages = new Map<string, Response>()
  const router = Router()
  /** What the push service would bring to a browser, for as long as its page is open. */
  router.get('/outbox/:token', ({ params, socket }, response) => {
    response.writeHead(200, { 'content-type': 'text/event-stream' }).flushHeaders()
    pages.set(params.token, response)
    socket.on('close', () => pages.delete(params.token))
  })
  router.get('/outbox', (_, response) => {
    response.json(messages.map(message => ({ ...message, tap: tapOn(message) })))
  })
  router.post('/outbox', json({ limit: '10mb' }), (request, response) => {
    const sentAt = new Date().toISOString()
    for (const message of request.body as PushMessage[]) {
      messages.push({ ...message, sentAt })
      const { token, data, webpush } = message
      const notification = { ...message.notification, ...webpush?.notification }
      pages.get(token)?.write(`data: ${JSON.stringify({ notification, data })}\n\n`)
    }
    messages.splice(0, messages.length - KEPT_MESSAGES)
    response.json({})
  })
  return { messages, router }
}
