/** Keeps the push messages that a hosted cloud would send to devices, newest last. */
import { json, type Response, Router } from 'express'

/** The server library's format. `token` identifies the receiving device. */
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

/** Added to the app's URL in a browser, it simulates a tap on the notification. */
const tapOn = ({ notification, data }: PushMessage): string =>
  `#push=${encodeURIComponent(JSON.stringify({ notification, data }))}`

export function createOutbox() {
  const messages: SentMessage[] = []
  const pages = new Map<string, Response>()
  const router = Router()
  /** Replaces the push service for browsers while their page is open. */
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
