import {
  createServer,
  type IncomingMessage,
  type RequestListener,
  type Server,
  type ServerResponse,
} from 'node:http'
import { createRequire } from 'node:module'
import type { AddressInfo } from 'node:net'
import { setTimeout as wait } from 'node:timers/promises'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import type { User } from './accounts-client'

const { createApp } = createRequire(import.meta.url)(
  'firebase-tools/lib/emulator/auth/server.js',
) as { createApp(project: string): Promise<RequestListener> }

/** As on phones: a new user object after each change, and old ones keep their data. */
vi.mock('./accounts-client', async importOriginal => {
  const client = await importOriginal<typeof import('./accounts-client')>()
  const copy = (user: User): User =>
    Object.create(user, {
      providerData: { value: [...user.providerData] },
      // The client's functions use the original.
      _delegate: { value: user },
    })
  const currentUser = { get: () => client.auth.currentUser && copy(client.auth.currentUser) }
  const auth = Object.create(client.auth, { currentUser, _delegate: { value: client.auth } })
  return { ...client, auth }
})

let server: Server
let address: string
let accounts: typeof import('./accounts')

beforeAll(async () => {
  server = createServer(await createApp('accounts-test'))
  await new Promise<void>(done => server.listen(0, '127.0.0.1', done))
  const { port } = server.address() as AddressInfo
  address = `http://127.0.0.1:${port}/identitytoolkit.googleapis.com`
  process.env.EXPO_PUBLIC_LOCAL_CLOUD = JSON.stringify({ host: '127.0.0.1', services: port })
  accounts = await import('./accounts')
})

afterAll(() => server.close())

test('an anonymous user who adds an email address and a password keeps their id', async () => {
  await accounts.ready()
  expect(accounts.currentUser()).toBeNull()

  const { user } = await accounts.signInAnonymously()
  const linked = await accounts.linkWithCredential(accounts.credentials.email('a@b.co', 'secret1'))
  expect(linked.user.uid).toBe(user.uid)

  await accounts.signOut()
  expect(accounts.currentUser()).toBeNull()
  await accounts.signInWithEmailAndPassword('a@b.co', 'secret1')
  expect(accounts.currentUser()?.uid).toBe(user.uid)
})

test('a password change whose response was lost succeeds when it is repeated', async () => {
  /** Runs the work twice. The first response is lost. */
  async function ask(call: string, work: () => Promise<unknown>): Promise<void> {
    // Tokens are dated in whole seconds, and a new password revokes older ones.
    await wait(1_000)
    const cutOff = ({ url }: IncomingMessage, answer: ServerResponse) => {
      if (url?.includes(`accounts:${call}`)) answer.end = () => answer.destroy()
    }
    server.prependListener('request', cutOff)
    await expect(work()).rejects.toThrow('network-request-failed')
    server.off('request', cutOff)
    await work()
  }
  const { user } = await accounts.signInAnonymously()
  const credential = accounts.credentials.email('cut@b.co', 'secret1')
  await ask('signUp', () => accounts.linkWithCredential(credential))
  expect(accounts.currentUser()).toMatchObject({ uid: user.uid, email: 'cut@b.co' })
  await ask('update', () => accounts.updatePassword('secret2'))
  expect(accounts.currentUser()).toMatchObject({ uid: user.uid, email: 'cut@b.co' })
})

test('a password change on another device ends the session at the next check', async () => {
  const account = { email: 'kim@b.co', password: 'secret1' }
  await accounts.createUserWithEmailAndPassword(account.email, account.password)
  await accounts.confirmSession()
  expect(accounts.currentUser()?.email).toBe(account.email)

  await wait(1_000)
  const ask = async (call: string, body: object) => {
    const headers = { 'content-type': 'application/json' }
    const request = { method: 'POST', headers, body: JSON.stringify(body) }
    return (await fetch(`${address}/v1/accounts:${call}?key=local`, request)).json()
  }
  const { idToken } = await ask('signInWithPassword', { ...account, returnSecureToken: true })
  await ask('update', { idToken, password: 'secret2' })
  await accounts.confirmSession()
  expect(accounts.currentUser()).toBeNull()
})

test('errors have the texts that screens check for', async () => {
  const { signInWithEmailAndPassword, createUserWithEmailAndPassword } = accounts
  const failures: [() => Promise<unknown>, string][] = [
    [
      () => accounts.sendPasswordResetEmail(''),
      '[auth/missing-email] An email address must be provided.',
    ],
    [
      () => accounts.sendPasswordResetEmail('nobody'),
      '[auth/invalid-email] The email address is badly formatted.',
    ],
    [
      () => accounts.sendPasswordResetEmail('nobody@b.co'),
      '[auth/user-not-found] There is no user record corresponding to this identifier. The user may have been deleted.',
    ],
    [
      () => signInWithEmailAndPassword('a@b.co', 'wrong12'),
      '[auth/wrong-password] The password is invalid or the user does not have a password.',
    ],
    [
      () => createUserWithEmailAndPassword('a@b.co', 'secret2'),
      '[auth/email-already-in-use] The email address is already in use by another account.',
    ],
  ]
  for (const [act, message] of failures) await expect(act()).rejects.toThrow(message)
})

test('a new password removes sign-ins that somebody else has linked', async () => {
  const { credentials, currentUser } = accounts
  const tokenOf = (name: string) =>
    JSON.stringify({ sub: name, email: `${name}@b.co`, email_verified: true })
  const { user } = await accounts.createUserWithEmailAndPassword('mia@b.co', 'secret1')
  await accounts.linkWithCredential(credentials.apple(tokenOf('mia'), 'nonce'))
  // On another device, so that this one does not know about it.
  const link = {
    idToken: await user.getIdToken(),
    postBody: `providerId=google.com&id_token=${encodeURIComponent(tokenOf('ben'))}`,
    requestUri: 'http://localhost',
    returnSecureToken: true,
  }
  const linked = await fetch(`${address}/v1/accounts:signInWithIdp?key=local`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(link),
  })
  expect(await linked.json()).toMatchObject({ localId: user.uid })

  await accounts.updatePassword('secret2')
  await accounts.signInWithCredential(credentials.google(tokenOf('ben')))
  expect(currentUser()?.uid).not.toBe(user.uid)
  await accounts.signInWithCredential(credentials.apple(tokenOf('mia'), 'nonce'))
  expect(currentUser()?.uid).toBe(user.uid)
})
