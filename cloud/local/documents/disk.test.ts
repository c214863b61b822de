/** Stored data survives crashes, and foreign files stay intact. */
import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import {
  collection,
  disableNetwork,
  doc,
  enableNetwork,
  getDoc,
  getDocsFromServer,
  onSnapshot,
  setDoc,
} from 'firebase/firestore'
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { setClock } from '../clock'
import { serveApart } from './apart.testing'
import { connect } from './client.testing'
import { startDocumentServer } from './index'

/**
 * Shared by the tests and replaced before each, so no test sees the files of another.
 */
let folder: string

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'documents-'))
})
afterEach(() => {
  rmSync(folder, { recursive: true })
})

it('acknowledged writes survive a killed server, and clients send the others again', async () => {
  const server = await serveApart({ folder })
  const client = connect(server)
  const acknowledged: string[] = []
  // All 100 writes start without waiting for each other, so many are still pending when the server
  // is killed.
  const writes = Array.from({ length: 100 }, async (_, i) => {
    await setDoc(doc(client, `taps/t${i}`), { i })
    acknowledged.push(`t${i}`)
  })
  // Polls each millisecond, so that the kill falls between the first 20 and the last
  // acknowledgements.
  await expect.poll(() => acknowledged.length, { interval: 1 }).toBeGreaterThan(20)
  const killed = server.kill()
  // A copy is needed because the original array keeps growing once the second server acknowledges
  // the rest. The next line proves that the kill really came in the middle.
  const safe = [...acknowledged]
  expect(safe.length).toBeLessThan(100)

  await killed
  // The same port lets the first client reconnect by itself and resend what was not acknowledged.
  const again = await serveApart({ folder, grpcPort: server.grpcPort })
  expect(again.project).toBe(server.project)
  // The second process holds the lock on the file, so opening the same folder here must fail
  // without setting the file aside.
  await expect(startDocumentServer({ folder })).rejects.toThrow('another local cloud is running')
  const taps = collection(connect(again), 'taps')
  const stored = await vi.waitFor(() => getDocsFromServer(taps), { timeout: 30_000 })
  expect(stored.docs.map(({ id }) => id)).toEqual(expect.arrayContaining(safe))
  // These promises belong to the first client. They resolve after it has sent its pending writes
  // to the new server, which brings the total to 100.
  await Promise.all(writes)
  expect((await getDocsFromServer(taps)).size).toBe(100)
  await again.kill()
})

it('open pages still receive changes after a restart that sets the clock back', async () => {
  const options = { folder, accessRules: false }
  // Creates the file before the clock is moved to 2100, so the later start finds existing data.
  await (await startDocumentServer(options)).close()
  setClock('2100-01-01T00:00Z')
  onTestFinished(() => setClock(null))
  const first = await startDocumentServer({ ...options, grpcPort: 0 })
  const page = connect(first)
  let seen: unknown
  onSnapshot(doc(page, 'a/b'), found => {
    seen = found.get('text')
  })
  for (let i = 0; i < 20; i++) await getDoc(doc(page, `a/c${i}`))
  // The page goes offline but keeps its listener and what it has received under the later clock.
  // It resumes from there when the network returns.
  await disableNetwork(page)
  await first.close()

  setClock(null)
  const second = await startDocumentServer({ ...options, grpcPort: first.grpcPort })
  await enableNetwork(page)
  // Another client writes this, so the page can learn about it just through its resumed listener.
  // A server that stamped the change with a time before the page's last known one could leave it
  // unseen.
  await setDoc(doc(connect(second), 'a/b'), { text: 'after' })
  await expect.poll(() => seen).toBe('after')
  await second.close()
})

it('an unreadable file is set aside and reported, and the server starts with new data', async () => {
  const told = vi.spyOn(console, 'error').mockImplementation(() => {})
  const options = { folder, grpcPort: 0, accessRules: false }
  const first = await startDocumentServer(options)
  await setDoc(doc(connect(first), 'a/b'), { kept: true })
  await first.close()
  const second = await startDocumentServer(options)
  expect((await getDoc(doc(connect(second), 'a/b'))).data()).toEqual({ kept: true })
  // The refusal has to leave the file alone, because the second server is still using it.
  await expect(startDocumentServer({ folder })).rejects.toThrow('another local cloud is running')
  await second.close()

  const path = join(folder, 'documents.db')
  // Overwrites bytes 5000 to 8999. The header at the start stays intact, so the identifying
  // numbers still match and the damage must be found in the contents.
  const damaged = readFileSync(path).fill(7, 5000, 9000)
  for (const content of [Buffer.from('a letter to my aunt'), damaged]) {
    writeFileSync(path, content)
    const server = await startDocumentServer(options)
    // A different project name shows that a new database was made.
    expect(server.project).not.toBe(first.project)
    expect((await getDoc(doc(connect(server), 'a/b'))).exists()).toBe(false)
    await server.close()
    const aside = readdirSync(folder).filter(name => name.endsWith('.set-aside'))
    // The bytes must be unchanged. The second round finds two files set aside, hence the search
    // among them.
    expect(aside.map(name => readFileSync(join(folder, name)))).toContainEqual(content)
    expect(told).toHaveBeenLastCalledWith(expect.stringContaining('was kept as'))
  }
})

it('a change is reported at every start until it has been handled', async () => {
  const told: string[] = []
  // One call is one life of the server: start, optional write, follow, unrelated write, close. It
  // returns the changes reported in that life.
  const follow = async (deal: () => Promise<void>, write?: string) => {
    const server = await startDocumentServer({
      ...{ folder, grpcPort: 0, accessRules: false, followed: true },
    })
    // Written before anyone follows, so the change has to be kept until follow() is called.
    if (write) await setDoc(doc(connect(server), write), {})
    server.follow({
      follows: ({ path, before }) => path.startsWith('letters/') && !before,
      changed({ path, after }) {
        told.push(`${path} ${after !== null}`)
        return deal()
      },
    })
    await setDoc(doc(connect(server), 'parcels/p'), {})
    await server.close()
    // splice(0) returns the reports and empties the list for the next call.
    return told.splice(0)
  }
  // A promise that does not settle stands for work cut off by the shutdown, so the change stays
  // unhandled.
  const neverEnds = () => new Promise<void>(() => undefined)
  expect(await follow(neverEnds, 'letters/early')).toEqual(['letters/early true'])
  // The letter from the first life is reported again, while the new parcel is not followed. The
  // third life handles the letter, so the fourth reports nothing.
  expect(await follow(neverEnds, 'parcels/early')).toEqual(['letters/early true'])
  expect(await follow(async () => {})).toEqual(['letters/early true'])
  expect(await follow(async () => {})).toEqual([])
})
