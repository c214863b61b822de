/** A bad request gets the protocol's own error and does not disturb other clients. */
import { doc, onSnapshot, setDoc } from 'firebase/firestore'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { connect } from './client.testing'
import { type DocumentServer, startDocumentServer } from './index'

let server: DocumentServer

beforeAll(async () => {
  server = await startDocumentServer({ httpPort: 0, grpcPort: 0, accessRules: false })
})
afterAll(() => server.close())

/**
 * Puts the claims in the middle of the three parts, where `readCaller` looks for them, and leaves
 * the signature empty.
 */
const token = (claims: object) =>
  `Bearer e30.${Buffer.from(JSON.stringify(claims)).toString('base64url')}.`

it('answers bad requests with the right status', async () => {
  const seen: unknown[] = []
  const client = connect(server)
  // Listens before the bad requests are sent, so that the end of the test can show that an open
  // stream outlives them.
  onSnapshot(doc(client, 'a/b'), found => seen.push(found.data()?.text))

  const root = `projects/${server.project}/databases/(default)/documents`
  // The path is joined without a check, which lets malformed names reach the server.
  const update = (path: string, fields: object) => ({
    writes: [{ update: { name: `${root}/${path}`, fields } }],
  })
  const value = (content: object) => update('a/b', { v: content })
  // Each of these writes stays below 1 MiB (1,048,576 bytes), but together their 11,000,000
  // characters exceed 10 MiB (10,485,760 bytes).
  const large = Array.from({ length: 11 }, (_, i) =>
    update(`a/large${i}`, { v: { stringValue: 'x'.repeat(1_000_000) } }),
  )
  // Issued at 1 and not at 0, because `readCaller` ignores the expiry of tokens that were issued
  // at 0.
  const past = { sub: 'u', aud: server.project, iat: 1, exp: 2 }

  // Each case has a name, a verb, a body, the expected status and optional headers. `constructor`
  // is a verb here because plain objects inherit a property of that name, which a careless lookup
  // would find. The 2 ** 19 letters `ö` take two bytes each in UTF-8, so the text alone fills 1
  // MiB.
  const cases: [string, string, unknown, string, Record<string, string>?][] = [
    ['broken JSON', 'commit', '{"writes":', 'INVALID_ARGUMENT'],
    ['not an object', 'commit', '[]', 'INVALID_ARGUMENT'],
    ['unknown verb', 'constructor', {}, 'UNIMPLEMENTED'],
    ['a collection as document', 'commit', update('a/b/c', {}), 'INVALID_ARGUMENT'],
    ['empty parts', 'commit', update('a//b/c', {}), 'INVALID_ARGUMENT'],
    ['over-long id', 'commit', update(`a/${'x'.repeat(1501)}`, {}), 'INVALID_ARGUMENT'],
    ['reserved id', 'commit', update('a/..', {}), 'INVALID_ARGUMENT'],
    ['invalid number', 'commit', value({ integerValue: 'many' }), 'INVALID_ARGUMENT'],
    ['invalid time', 'commit', value({ timestampValue: 'soon' }), 'INVALID_ARGUMENT'],
    ['two types', 'commit', value({ stringValue: '', nullValue: null }), 'INVALID_ARGUMENT'],
    ['over 1 MiB', 'commit', value({ stringValue: 'ö'.repeat(2 ** 19) }), 'INVALID_ARGUMENT'],
    ['over 10 MiB', 'commit', { writes: large.flatMap(one => one.writes) }, 'INVALID_ARGUMENT'],
    ['unknown filter', 'runQuery', { structuredQuery: { where: {} } }, 'INVALID_ARGUMENT'],
    ['foreign project', 'batchGet', { documents: ['projects/x/databases/y/a/b'] }, 'NOT_FOUND'],
    ['foreign token', 'commit', {}, 'UNAUTHENTICATED', { authorization: token({ sub: 'u' }) }],
    ['expired token', 'commit', {}, 'UNAUTHENTICATED', { authorization: token(past) }],
    ['malformed token', 'commit', {}, 'UNAUTHENTICATED', { authorization: 'Bearer x' }],
    ['foreign page', 'commit', {}, 'PERMISSION_DENIED', { origin: 'https://evil.example' }],
    [
      'a page that poses as a function',
      'commit',
      {},
      'PERMISSION_DENIED',
      { origin: 'http://localhost:1', authorization: 'Bearer owner' },
    ],
  ]
  // The requests run at the same time, but `Promise.all` keeps the order of the cases, so the
  // lists can be compared directly.
  const statuses = await Promise.all(
    cases.map(async ([name, verb, body, , headers]) => {
      const answer = await fetch(`http://127.0.0.1:${server.httpPort}/v1/${root}:${verb}`, {
        method: 'POST',
        body: typeof body === 'string' ? body : JSON.stringify(body),
        headers,
      })
      // A request that succeeds has no `error` and yields undefined, so a mismatch shows up beside
      // the name of its case.
      return [name, ((await answer.json()) as { error: { status: string } }).error?.status]
    }),
  )
  expect(statuses).toEqual(cases.map(([name, , , status]) => [name, status]))

  await setDoc(doc(client, 'a/b'), { text: 'still here' })
  // The value must arrive through the listener opened at the start, not through a new read.
  await expect.poll(() => seen.at(-1)).toBe('still here')
})
