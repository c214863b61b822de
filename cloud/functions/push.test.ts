import { expect, test, vi } from 'vitest'
import { sendPush } from './push'

const answers = vi.hoisted(() => [
  undefined,
  { code: 'messaging/registration-token-not-registered', message: 'Gone.' },
  { code: 'messaging/invalid-argument', message: 'It is not a valid FCM registration token' },
  { code: 'messaging/third-party-auth-error', message: 'The APNs key is missing.' },
  { code: 'messaging/third-party-auth-error', message: 'The APNs key is missing.' },
])
vi.mock('firebase-admin/messaging', () => ({
  getMessaging: () => ({
    sendEach: async () => ({ responses: answers.map(error => ({ success: !error, error })) }),
  }),
}))

test('refused messages are counted and logged once per reason, and invalid tokens are returned', async () => {
  vi.stubEnv('PUSH_OUTBOX', undefined)
  const log = vi.spyOn(console, 'error').mockReturnValue()
  const messages = answers.map((_, i) => ({ token: `device ${i}` }))
  expect(await sendPush(messages)).toEqual({ gone: ['device 1', 'device 2'], refused: 2 })
  expect(log.mock.calls).toEqual([[expect.stringMatching(/2 messages.*The APNs key is missing/)]])
})
