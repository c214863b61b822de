import { getMessaging, type TokenMessage } from 'firebase-admin/messaging'

const GONE = new Set([
  'messaging/registration-token-not-registered',
  'messaging/invalid-registration-token',
])

/**
 * Sends messages to devices and answers the tokens that no longer exist. The local cloud has no way
 * to a phone: it names an outbox instead, where the messages can be looked at.
 */
export async function sendPush(messages: TokenMessage[]): Promise<string[]> {
  if (messages.length === 0) return []
  const outbox = process.env.PUSH_OUTBOX
  if (outbox) {
    const headers = { 'content-type': 'application/json' }
    const answer = await fetch(outbox, { method: 'POST', headers, body: JSON.stringify(messages) })
    if (!answer.ok) throw new Error(`The outbox answers ${answer.status}.`)
    return []
  }
  const { responses } = await getMessaging().sendEach(messages)
  return messages.flatMap(({ token }, i) =>
    GONE.has(responses[i]!.error?.code ?? '') ? token : [],
  )
}
