import { getMessaging, type TokenMessage } from 'firebase-admin/messaging'

const GONE = new Set([
  'messaging/registration-token-not-registered',
  'messaging/invalid-registration-token',
])
/** The error for a text that never was a token. Other invalid messages have the same code. */
const NO_TOKEN = /not a valid FCM registration token/

const namesNobody = (error?: { code: string; message: string }): boolean =>
  error !== undefined && (GONE.has(error.code) || NO_TOKEN.test(error.message))

interface PushAnswer {
  /** Tokens that no longer exist. */
  gone: string[]
  refused: number
}

/** Logs what the operator has to know, such as a missing APNs key or an exceeded quota. */
function report(errors: { code: string; message: string }[]): void {
  const byCode = new Map(errors.map(error => [error.code, error.message]))
  for (const [code, message] of byCode) {
    const count = errors.filter(error => error.code === code).length
    console.error(`The push service refuses ${count} messages, ${code}: ${message}`)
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
  const { responses } = await getMessaging().sendEach(messages)
  const isGone = responses.map(({ error }) => namesNobody(error))
  const errors = responses.flatMap(({ error }, i) => (error && !isGone[i] ? error : []))
  report(errors)
  return {
    gone: messages.flatMap(({ token }, i) => (isGone[i] ? token : [])),
    refused: errors.length,
  }
}
