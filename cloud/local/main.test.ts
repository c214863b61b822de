/*
 * Starts real local clouds and talks to them as a client would, through the Firebase client
 * library and plain HTTP. The first test closes a cloud and opens another on the same folder to
 * see what was kept, while the second does so without a folder to see what was lost. The others
 * check the refusal of foreign pages and the handling of a damaged account file.
 */
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { sendPasswordResetEmail, signInWithEmailAndPassword } from 'firebase/auth'
import { doc, getDocFromServer, setDoc } from 'firebase/firestore'
import { afterAll, expect, test, vi } from 'vitest'
import { startLocalCloud } from './main'
import { joinCloud, signUp } from './testing'

/**
 * The first and the last test share this folder, and the last one overwrites the account file in
 * it.
 */
const folder = mkdtempSync(join(tmpdir(), 'dayvantor-cloud-'))
afterAll(() => rmSync(folder, { recursive: true }))

test('accounts, passwords and documents survive a restart', async () => {
  const cloud = await startLocalCloud({ folder })
  const mia = await signUp(cloud, 'mia@example.com')
  await setDoc(doc(mia.database, 'users', mia.uid, 'goals', 'g'), { title: 'Run' })
  vi.stubEnv('USER_COUNTRY', 'Japan')
  expect(await mia.call('getUserCountry')).toBe('Japan')

  // The reset link is printed to the console instead of being mailed, so the test catches the
  // output and picks the first web address from it.
  const print = vi.spyOn(console, 'log').mockReturnValue()
  await sendPasswordResetEmail(mia.auth, 'mia@example.com')
  const link = /http\S+/.exec(String(print.mock.lastCall))![0]
  print.mockRestore()
  const answer = await fetch(link.replace('NEW_PASSWORD_HERE', 'secret2'))
  expect(answer.status).toBe(200)
  await mia.leave()
  await cloud.close()

  // The file must name the account but contain neither the old nor the new password in plain text.
  const kept = readFileSync(join(folder, 'accounts.jsonl'), 'utf8')
  expect(kept).toContain('mia@example.com')
  expect(kept).not.toMatch(/secret[12]/)

  const later = await startLocalCloud({ folder })
  const returned = await joinCloud(later)
  const signIn = (password: string) =>
    signInWithEmailAndPassword(returned.auth, 'mia@example.com', password)
  // The error has to be about the password: an unknown account would mean that the restart had
  // lost it.
  await expect(signIn('secret1')).rejects.toThrow('auth/wrong-password')
  const { user } = await signIn('secret2')
  expect(user.uid).toBe(mia.uid)
  // Reading from the server bypasses the client's cache, so the document must come from the second
  // cloud.
  const goal = await getDocFromServer(doc(returned.database, 'users', user.uid, 'goals', 'g'))
  expect(goal.data()).toEqual({ title: 'Run' })
  await returned.leave()
  await later.close()
})

test('a reset ends the sessions from before', async () => {
  // Without a folder everything stays in memory, so the second cloud has never heard of this
  // account.
  const former = await startLocalCloud()
  const mia = await signUp(former)
  // The token has to be taken while the user is still signed in, before the client leaves.
  const { refreshToken } = mia.auth.currentUser!
  await mia.leave()
  await former.close()

  const cloud = await startLocalCloud()
  const tokens = `http://127.0.0.1:${cloud.localCloud.services}/securetoken.googleapis.com/v1/token`
  const body = new URLSearchParams({ grant_type: 'refresh_token', refresh_token: refreshToken })
  const answer = await fetch(`${tokens}?key=local`, { method: 'POST', body })
  // After most other errors, the client keeps the session.
  expect(await answer.json()).toMatchObject({ error: { message: 'USER_NOT_FOUND' } })
  await cloud.close()
})

test('pages from other machines are refused', async () => {
  const cloud = await startLocalCloud()
  const ask = async (origin: string) => {
    const address = `http://127.0.0.1:${cloud.localCloud.services}/outbox`
    return (await fetch(address, { headers: { origin } })).status
  }
  // Only the host name of the origin counts, so any port of localhost is accepted.
  expect(await ask('http://localhost:8703')).toBe(200)
  expect(await ask('https://example.com')).toBe(403)
  await cloud.close()
})

test('an unreadable account file is set aside', async () => {
  const text = 'not ours\n'
  writeFileSync(join(folder, 'accounts.jsonl'), text)
  const complain = vi.spyOn(console, 'error').mockReturnValue()
  const cloud = await startLocalCloud({ folder })
  await cloud.close()
  // The message ends with the path of the moved file and a full stop, which the pattern leaves out
  // of the captured path.
  const aside = /stands at (\S+)\.$/.exec(String(complain.mock.lastCall))![1]!
  complain.mockRestore()
  expect(readFileSync(aside, 'utf8')).toBe(text)
})
