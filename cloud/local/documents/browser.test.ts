/** People in real browsers, with the same persistent cache as in the app. */
import type { Page } from '@playwright/test'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { type ClientOptions, startBrowser } from './browser.testing'
import { type DocumentServer, startDocumentServer } from './index'

let server: DocumentServer
let browser: Awaited<ReturnType<typeof startBrowser>>
const options = (uid: string): ClientOptions => ({
  project: server.project,
  port: server.httpPort!,
  uid,
  keep: true,
})

beforeAll(async () => {
  // These tests write fields that the access rules do not allow.
  server = await startDocumentServer({ httpPort: 0, accessRules: false })
  browser = await startBrowser()
})
afterAll(async () => {
  await browser.close()
  await server.close()
})

/** Does not wait for the write, which would never settle offline. */
const write = (page: Page, id: string, data: object | null) =>
  page.evaluate(
    ([id, data]) => {
      const { deleteDoc, doc, increment, setDoc } = window.client
      const todo = doc(window.database, 'users/anna/todos', id)
      // Each write adds one tap to the stored number, which makes a lost or repeated write visible
      // in the count. Without the merge, the document would be replaced instead.
      if (data) setDoc(todo, { ...data, taps: increment(1) }, { merge: true })
      else deleteDoc(todo)
    },
    [id, data] as const,
  )

const follow = (page: Page) =>
  page.evaluate(() => {
    const { collection, onSnapshot } = window.client
    onSnapshot(collection(window.database, 'users/anna/todos'), found => {
      const rows = found.docs.map(todo => `${todo.id} ${todo.get('title')} ${todo.get('taps')}`)
      // The tab's title carries the current rows, so the test can poll them from outside the page.
      document.title = rows.join(', ')
    })
  })

it('no write is lost or repeated when people go offline, close the tab and come back', async () => {
  const [anna, ben] = [await browser.person(), await browser.person()]
  const annasPage = await browser.open(anna, options('anna'))
  const bensPage = await browser.open(ben, options('ben'))
  await follow(bensPage)
  await write(annasPage, 'a', { title: 'run' })
  await write(annasPage, 'b', { title: 'read' })
  // Both writes must have reached Ben before Anna goes offline. Otherwise the later counts would
  // not show which writes survived.
  await expect.poll(() => bensPage.title()).toBe('a run 1, b read 1')

  await anna.setOffline(true)
  await write(annasPage, 'a', { title: 'rest' })
  await write(annasPage, 'c', { title: 'cook' })
  await write(annasPage, 'b', null)
  await follow(annasPage)
  // These rows come from Anna's own cache: `a` has been tapped twice, `c` is new and `b` is gone.
  await expect.poll(() => annasPage.title()).toBe('a rest 2, c cook 1')
  // Closes the tab while its writes are unsent, so that they exist only in the persistent cache of
  // Anna's browser context.
  await annasPage.close()
  expect(await bensPage.title()).toBe('a run 1, b read 1')

  // Ben is offline when the changes arrive, including the deletion.
  await ben.setOffline(true)
  await anna.setOffline(false)
  // The new tab belongs to the same context and so finds the unsent writes.
  const annasNext = await browser.open(anna, options('anna'))
  // The server must have taken all of them before Ben returns, so that he has to catch up on
  // changes he missed.
  await annasNext.evaluate(() => window.client.waitForPendingWrites(window.database))
  await ben.setOffline(false)
  await expect.poll(() => bensPage.title(), { timeout: 10_000 }).toBe('a rest 2, c cook 1')
})

it('a write whose response was lost is applied only once', async () => {
  const person = await browser.person()
  const page = await browser.open(person, options('anna'))
  let isLost = false
  await page.route('**/Write/channel**', async route => {
    // A POST with a session id belongs to a channel that is already open. The request that opens
    // the channel has none and passes untouched.
    const isWrite = route.request().method() === 'POST' && route.request().url().includes('SID=')
    if (!isWrite || isLost) return route.continue()
    // Set before the first await, so that just one response is dropped even if another request
    // arrives meanwhile.
    isLost = true
    // Lets the server receive and handle the request. The abort then hides the answer, and the
    // client cannot tell whether its write arrived.
    await route.fetch()
    await route.abort()
  })
  const taps = await page.evaluate(async () => {
    const { doc, getDocFromServer, increment, setDoc } = window.client
    const counter = doc(window.database, 'users/anna/statistics/taps')
    // Waits for each write before the next. If the one with the lost response were applied twice,
    // the count would be 11.
    for (let i = 0; i < 10; i++) await setDoc(counter, { taps: increment(1) }, { merge: true })
    // Reads from the server, because the cache would show the client's own view of the count.
    return (await getDocFromServer(counter)).get('taps')
  })
  expect(taps).toBe(10)
  // Proves that a response was really dropped, without which the count would say nothing.
  expect(isLost).toBe(true)
})

it('a second tab sees every document that the first one fetches for it', async () => {
  const [anna, ben] = [await browser.person(), await browser.person()]
  const bensPage = await browser.open(ben, options('ben'))
  for (const id of ['first', 'last']) await write(bensPage, id, { title: id })
  // Ben's documents must be on the server before Anna's tabs look for them.
  await bensPage.evaluate(() => window.client.waitForPendingWrites(window.database))

  // The first tab fetches for both.
  const firstTab = await browser.open(anna, options('anna'))
  await firstTab.evaluate(() => window.client.waitForPendingWrites(window.database))
  const secondTab = await browser.open(anna, options('anna'))
  const read = (id: string) =>
    secondTab.evaluate(async id => {
      const { doc, getDoc } = window.client
      return (await getDoc(doc(window.database, 'users/anna/todos', id))).get('title')
    }, id)
  // The reads run one after the other, with `last` first, so the second tab asks for the documents
  // in the opposite order to their creation.
  expect([await read('last'), await read('first')]).toEqual(['last', 'first'])
})
