/** What is on the disk outlives crashes, and foreign files outlive us. */
import { type ChildProcess, spawn } from 'node:child_process'
import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { collection, doc, getDoc, getDocsFromServer, setDoc } from 'firebase/firestore'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { type Address, connect } from './client.testing'
import { startDocumentServer } from './index'

let folder: string
let child: ChildProcess | undefined

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'documents-'))
})
afterEach(() => {
  child?.kill('SIGKILL')
  rmSync(folder, { recursive: true })
})

async function serve(port = 0): Promise<Required<Address>> {
  const script = join(import.meta.dirname, 'serve.testing.ts')
  const started = spawn(process.execPath, ['--import', 'tsx', script, folder, String(port)], {
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  child = started
  return new Promise(resolve => {
    started.stdout.once('data', line => resolve(JSON.parse(String(line))))
  })
}

it('has every acknowledged write after it was killed, and gets the others again', async () => {
  const address = await serve()
  const client = connect(address)
  const acknowledged: string[] = []
  const writes = Array.from({ length: 100 }, async (_, i) => {
    await setDoc(doc(client, `taps/t${i}`), { i })
    acknowledged.push(`t${i}`)
  })
  await vi.waitFor(() => expect(acknowledged.length).toBeGreaterThan(20), { interval: 1 })
  child!.kill('SIGKILL')
  const safe = [...acknowledged]
  expect(safe.length).toBeLessThan(100)

  const again = await serve(address.grpcPort)
  expect(again.project).toBe(address.project)
  await expect(startDocumentServer({ folder })).rejects.toThrow('another local cloud is running')
  const taps = collection(connect(again), 'taps')
  const stored = await vi.waitFor(() => getDocsFromServer(taps), { timeout: 10_000 })
  expect(stored.docs.map(({ id }) => id)).toEqual(expect.arrayContaining(safe))
  await Promise.all(writes)
  expect((await getDocsFromServer(taps)).size).toBe(100)
}, 40_000)

it('sets a file aside that it cannot read, says so, and begins with new data', async () => {
  const told = vi.spyOn(console, 'error').mockImplementation(() => {})
  const options = { folder, grpcPort: 0, accessRules: false }
  const first = await startDocumentServer(options)
  await setDoc(doc(connect(first), 'a/b'), { kept: true })
  await first.close()
  const second = await startDocumentServer(options)
  expect((await getDoc(doc(connect(second), 'a/b'))).data()).toEqual({ kept: true })
  await expect(startDocumentServer({ folder })).rejects.toThrow('another local cloud is running')
  await second.close()

  const path = join(folder, 'documents.db')
  const damaged = readFileSync(path).fill(7, 5000, 9000)
  for (const content of [Buffer.from('a letter to my aunt'), damaged]) {
    writeFileSync(path, content)
    const server = await startDocumentServer(options)
    expect(server.project).not.toBe(first.project)
    expect((await getDoc(doc(connect(server), 'a/b'))).exists()).toBe(false)
    await server.close()
    const aside = readdirSync(folder).filter(name => name.endsWith('.set-aside'))
    expect(aside.map(name => readFileSync(join(folder, name)))).toContainEqual(content)
    expect(told).toHaveBeenLastCalledWith(expect.stringContaining('was kept as'))
  }
})
