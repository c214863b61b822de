import { getMessaging, type TokenMessage } from 'firebase-admin/messaging'
import { logger } from 'firebase-functions/logger'
import { mapAtOnce } from './at-once'

const GONE = new Set([
  'messaging/registration-token-not-registered',
  'messaging/invalid-registration-token',
])
/** The error for a text that never was a token. Other invalid messages have the same code. */
const NO_TOKEN = /not a valid FCM registration token/

const MESSAGES_AT_ONCE = 100

interface Refusal {
  code: string
  message: string
}

const namesNobody = ({ code, message }: Refusal): boolean =>
  GONE.has(code) || NO_TOKEN.test(message)

interface PushAnswer {
  /** Tokens that no longer exist. */
  gone: string[]
  refused: number
}

/** Logs what the operator has to know, such as a missing APNs key or an exceeded quota. */
function report(errors: Refusal[]): void {
  const byCode = new Map(errors.map(error => [error.code, error.message]))
  for (const [code, message] of byCode) {
    const count = errors.filter(error => error.code === code).length
    logger.error(`The push service refuses ${count} messages, ${code}: ${message}`)
  }
}

/**
 * Sends messages to devices. The local cloud cannot reach any, so it sets `PUSH_OUTBOX` to an
 * address where the messages can be inspected.
 */
export async function sendPush(messages: TokenMessage[]): Promise<PushAnswer> {
  if (messages.length === 0) return { gone: [], refused: 0 }
  const outbox = process.env.PUSH_OUTBOX
  if (outbox) {
    const headers = { 'content-type': 'application/json' }
    const answer = await fetch(outbox, { method: 'POST', headers, body: JSON.stringify(messages) })
    if (!answer.ok) throw new Error(`The outbox answers ${answer.status}.`)
    return { gone: [], refused: 0 }
  }
  const messaging = getMessaging()
  const gone: string[] = []
  const errors: Refusal[] = []
  // `sendEach` uses a single connection, and waits forever if it breaks.
  await mapAtOnce(messages, MESSAGES_AT_ONCE, async message => {
    try {
      await messaging.send(message)
    } catch (cause) {
      const error = cause as Refusal
      if (namesNobody(error)) gone.push(message.token)
      else errors.push(error)
    }
  })
  report(errors)
  return { gone, refused: errors.length }
}
