/*
 * Runs `sendPush` against a local HTTP server that answers in the format of the push service. The
 * test diverts `https.request` to that server, so the messaging library still does its own retries
 * and reading of errors. The server chooses its answer by the token in the message and keeps
 * accepted tokens in `arrived`, which the test checks along with the returned counts and the log.
 */
import { createServer, request } from 'node:http'
import https from 'node:https'
import type { AddressInfo } from 'node:net'
import { json } from 'node:stream/consumers'
import { initializeApp } from 'firebase-admin/app'
import { logger } from 'firebase-functions/logger'
import { afterAll, expect, test, vi } from 'vitest'
import { sendPush } from './push'

const refuse = (code: number, errorCode: string, message: string) => ({
  code,
  message,
  details: [{ '@type': 'type.googleapis.com/google.firebase.fcm.v1.FcmError', errorCode }],
})
/**
 * The keys are the tokens that the server refuses. Two of them share an error code, which tells a
 * log line per reason from one per message.
 */
const errors: Record<string, ReturnType<typeof refuse>> = {
  gone: refuse(404, 'UNREGISTERED', 'Requested entity was not found.'),
  nonsense: refuse(
    400,
    'INVALID_ARGUMENT',
    'The registration token is not a valid FCM registration token',
  ),
  iPhone: refuse(401, 'THIRD_PARTY_AUTH_ERROR', 'The APNs key is missing.'),
  iPad: refuse(401, 'THIRD_PARTY_AUTH_ERROR', 'The APNs key is missing.'),
}
const arrived: string[] = []
let isBroken = false

/** Takes the place of the push service. */
const service = createServer(async (asked, answer) => {
  const { message } = (await json(asked)) as { message: { token: string } }
  // Drops the first connection for this token without an answer. `isBroken` lets the next attempt
  // through, so the token's arrival proves a retry.
  if (message.token === 'unlucky' && !isBroken) {
    isBroken = true
    asked.socket.destroy()
    return
  }
  const error = errors[message.token]
  if (!error) arrived.push(message.token)
  answer.writeHead(error?.code ?? 200, { 'content-type': 'application/json' })
  answer.end(JSON.stringify(error ? { error } : { name: 'sent' }))
})
afterAll(() => service.close())

test('a broken connection loses no message, and refusals are counted and logged once per reason', async () => {
  await new Promise<void>(resolve => service.listen(0, '127.0.0.1', resolve))
  const { port } = service.address() as AddressInfo
  const toService = { protocol: 'http:', hostname: '127.0.0.1', port }
  const send = (options: object, done: () => void) => request({ ...options, ...toService }, done)
  vi.spyOn(https, 'request').mockImplementation(send as never)
  const getAccessToken = async () => ({ access_token: 'token', expires_in: 3600 })
  initializeApp({ projectId: 'push', credential: { getAccessToken } })
  // With an outbox set, `sendPush` would post there and bypass the messaging library.
  vi.stubEnv('PUSH_OUTBOX', undefined)
  const log = vi.spyOn(logger, 'error').mockReturnValue()

  const tokens = ['phone', 'unlucky', 'laptop', ...Object.keys(errors)]
  const answer = await sendPush(tokens.map(token => ({ token })))
  expect(answer).toEqual({ gone: ['gone', 'nonsense'], refused: 2 })
  expect(arrived.sort()).toEqual(['laptop', 'phone', 'unlucky'])
  expect(log.mock.calls).toEqual([[expect.stringMatching(/2 messages.*The APNs key is missing/)]])
})
