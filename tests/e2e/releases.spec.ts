/** How browsers update the app, served by the deploy tool's web server as in a hosted project. */

import { once } from 'node:events'
import {
  copyFileSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs'
import { createServer, type Server } from 'node:http'
import { createRequire } from 'node:module'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import type { Page } from '@playwright/test'
import express, { type RequestHandler, type Response } from 'express'
import { RouteName } from '#/services/routes'
import { button, chooseWay, field, logOut, openSignIn } from './account-steps'
import { test as base, expect, type Phone } from './helpers'
import { openLivedInHome, openRoute } from './steps'

const deployTool = createRequire(resolve('node_modules/firebase-tools/package.json'))
const serveFiles: (options: object) => RequestHandler = deployTool('superstatic').default

const SCRIPTS = '_expo/static/js/web'

/** Serves one release at a time. All are made from the same build. */
class Site {
  private folder = mkdtempSync(join(tmpdir(), 'dayvantor-releases-'))
  private serve: RequestHandler = (_, response) => void response.end()
  readonly server: Server
  network: 'up' | 'down' | 'silent' = 'up'
  /** Sends `/assets/slow.png`, once a page has requested it. */
  slowPicture?: Response
  settings = {}

  constructor() {
    const app = express()
    app.get('/assets/slow.png', (_, response) => {
      this.slowPicture = response
    })
    app.use((request, response, next) => {
      if (this.network === 'up') this.serve(request, response, next)
      else if (this.network === 'down') request.socket.destroy()
    })
    this.server = createServer(app).listen(0, '127.0.0.1')
  }

  get address(): string {
    return `http://127.0.0.1:${(this.server.address() as AddressInfo).port}`
  }

  /** The scripts have different names in each release, so the page differs as well. */
  release(number: number, worker = 'service-worker.js'): void {
    const built = process.env.APP_FOLDER!
    const cwd = join(this.folder, `${number}-${worker}`)
    const rename = (text: string, names: RegExp) =>
      text.replace(names, name => `${number}${name.slice(1)}`)
    const copy = (path: string, names = /[0-9a-f]{32}(?=\.js)/g) =>
      writeFileSync(
        join(cwd, rename(path, names)),
        rename(readFileSync(join(built, path), 'utf8'), names),
      )

    rmSync(cwd, { recursive: true, force: true })
    mkdirSync(join(cwd, SCRIPTS), { recursive: true })
    for (const folder of ['assets', 'fonts']) symlinkSync(resolve(built, folder), join(cwd, folder))
    for (const name of readdirSync(join(built, SCRIPTS))) copy(join(SCRIPTS, name))
    copy('index.html')
    copy('push-messages.js')
    if (worker === 'service-worker.js') copy(worker, /[0-9a-f]{32}/g)
    else copyFileSync(worker, join(cwd, 'service-worker.js'))

    const page = join(cwd, 'index.html')
    const settings = `<head><script>dayvantorSettings=${JSON.stringify(this.settings)}</script>`
    writeFileSync(page, readFileSync(page, 'utf8').replace('<head>', settings))
    const { hosting } = JSON.parse(readFileSync('firebase.json', 'utf8'))
    this.serve = serveFiles({ cwd, config: { ...hosting, public: '.' } })
  }

  close(): void {
    this.server.close()
    this.server.closeAllConnections()
    rmSync(this.folder, { recursive: true })
  }
}

const test = base.extend<object, { site: Site }>({
  site: [
    // biome-ignore lint/correctness/noEmptyPattern: the runner reads the names of this pattern
    async ({}, use) => {
      const site = new Site()
      await once(site.server, 'listening')
      await use(site)
      site.close()
    },
    { scope: 'worker' },
  ],
  installation: [
    async ({ installation, site }, use) => use({ ...installation, address: site.address }),
    { scope: 'worker' },
  ],
})

test.describe.configure({ timeout: 120_000 })
test.beforeEach(({ installation: { projectId, localCloud }, site }) => {
  site.settings = { projectId, localCloud }
  site.network = 'up'
  site.release(1)
})

const tab = (page: Page, name: string) => page.getByRole('tab', { name })

/** The number of the release that the page runs. Can reject while the page loads. */
const runs = (page: Page) =>
  page
    .locator('script[defer][src*="/index-"]')
    .getAttribute('src')
    .then(path => Number(/index-(\d)/.exec(path!)![1]))

const isKept = (page: Page) =>
  expect
    .poll(
      () => page.evaluate(async () => Boolean(await caches.match('/', { ignoreSearch: true }))),
      {
        timeout: 60_000,
      },
    )
    .toBe(true)

async function openKeptHome(phone: Phone): Promise<Page> {
  await openLivedInHome(phone)
  await isKept(phone.page)
  await phone.page.evaluate(() => navigator.serviceWorker.ready)
  return phone.page
}

/** Waits until the next release has been downloaded completely. */
const isWaiting = (page: Page) =>
  expect
    .poll(
      () =>
        page.evaluate(async () =>
          Boolean((await navigator.serviceWorker.getRegistration())?.waiting),
        ),
      {
        timeout: 60_000,
      },
    )
    .toBe(true)

/** Waits until the page has restarted with this release. */
async function expectRelease(page: Page, number: number): Promise<void> {
  // The old worker ends when it is idle, but not while Playwright's debugger is attached. A request
  // that was waiting for it starts it again, so one stop may not be enough.
  const debug = await page.context().newCDPSession(page)
  await debug.send('ServiceWorker.enable')
  const stopOldWorker = async () => {
    const running = await runs(page).catch(() => 0)
    if (running !== 0 && running !== number) await debug.send('ServiceWorker.stopAllWorkers')
    return running
  }
  await page.waitForTimeout(2_000)
  await expect.poll(stopOldWorker, { intervals: [2_000] }).toBe(number)
}

const comeToFront = (page: Page) =>
  page.evaluate(() => void document.dispatchEvent(new Event('visibilitychange')))

async function expectWhole(page: Page): Promise<void> {
  await expect(page.getByText('💧 Drink water')).toBeVisible()
  await tab(page, 'Statistics').click()
  await expect(tab(page, 'Monthly')).toBeVisible()
  await openRoute(page, RouteName.ChangeTheme)
  await expect(page.getByRole('radio').first()).toBeVisible()
  await page.getByRole('button', { name: 'Back', exact: true }).last().click()
  await tab(page, 'Home').click()
}

test('the app works completely without a network, even right after a release', async ({
  phone,
  site,
}) => {
  const page = await openKeptHome(phone)

  await test.step('the network fails after the page has noticed the release', async () => {
    site.release(2)
    await phone.open()
    await expectWhole(page)
    site.network = 'down'
    await phone.open()
    await expectWhole(page)
  })

  await test.step('the network fails again after the release has started', async () => {
    site.network = 'up'
    await tab(page, 'Discover').click()
    await expect(button(phone, /3 sec upgrade/)).toBeVisible({ timeout: 60_000 })
    await comeToFront(page)
    await expectRelease(page, 2)
    site.network = 'down'
    await phone.open()
    await expectWhole(page)
  })

  await test.step('the app also works if the network never answers', async () => {
    site.network = 'silent'
    // Does not wait for the `load` event, because pictures that are not cached never load.
    await page.goto(site.address, { waitUntil: 'commit' })
    await expectWhole(page)
  })
})

test('a release includes the texts of the language in use', async ({ phone, site }) => {
  const { page } = phone
  await page.addInitScript(() => localStorage.setItem('dayvantor.CUSTOM_LANGUAGE', 'sko'))
  await openKeptHome(phone)
  const areTextsKept = () => page.evaluate(() => caches.has('ko'))
  await expect.poll(areTextsKept).toBe(true)

  site.release(2)
  // Right after caching the texts, Chromium delays the first page's check for updates by a minute.
  await phone.open()
  await button(phone, /3초/).click()
  await expectRelease(page, 2)
  site.network = 'down'
  await phone.open()
  await expect(tab(page, '통계')).toBeVisible()
})

test('an old tab can open screens that a release has replaced, and a rollback works', async ({
  phone,
  newPhone,
  site,
}) => {
  const page = await openKeptHome(phone)
  const late = await newPhone()
  await openLivedInHome(late)
  site.release(2)

  await expectWhole(page)
  expect(await runs(page)).toBe(1)
  // This page has had no time to cache anything.
  await openRoute(late.page, RouteName.ChangeTheme)
  await expect.poll(() => runs(late.page)).toBe(2)
  await late.open()
  await expectWhole(late.page)

  site.release(1)
  for (const { page: each } of [phone, late]) {
    await each.reload()
    await expectWhole(each)
  }

  // The server has deleted this page's scripts while it was loading.
  const tooLate = await newPhone()
  await tooLate.page.route(/index-/, route => route.fulfill({ status: 404 }), { times: 1 })
  await openLivedInHome(tooLate)

  const title = tooLate.page.getByRole('textbox').first()
  await tab(tooLate.page, 'To-dos').click()
  await button(tooLate, 'Add To-do').click()
  await title.fill('Call Mum')
  // The screen that people usually open next loads in advance.
  await tooLate.page.waitForTimeout(3_000)
  site.release(2)
  await button(tooLate, 'Details').click()
  await expect(tooLate.page.getByRole('heading', { name: 'Add To-do' })).toBeVisible()
  await expect(title).toHaveValue('Call Mum')
})

test('a signed-out app updates automatically, and reloads only once', async ({ phone, site }) => {
  const page = await openKeptHome(phone)
  await logOut(phone)
  await expect(page.getByRole('tab')).toHaveCount(0)
  let loads = 0
  page.on('load', () => {
    loads += 1
  })
  site.release(2)
  await phone.open()
  // Not `runs`, because to the page every `evaluate` is a press.
  await expect.poll(() => loads, { timeout: 60_000 }).toBe(2)
  await page.waitForTimeout(10_000)
  expect(loads).toBe(2)
  expect(await runs(page)).toBe(2)
})

test('a release that arrives during a sign-in waits for the next start', async ({
  phone,
  site,
}) => {
  const page = await openKeptHome(phone)
  const { email } = await phone.heldProfile()
  await logOut(phone)
  await openSignIn(phone)
  site.release(2)
  await chooseWay(phone, 'Email')
  await field(phone, 'Email').fill(String(email))
  await field(phone, 'Password').fill('secret12')
  await page.route(/signInWithPassword/, async route => {
    await isWaiting(page)
    await page.waitForTimeout(2_000)
    await route.continue()
  })
  await button(phone, 'Sign In').click()
  await expect(page.getByText('💧 Drink water')).toBeVisible({ timeout: 60_000 })
  expect(await runs(page)).toBe(1)
})

test('a release can remove the worker, and the next one restores it', async ({ phone, site }) => {
  const page = await openKeptHome(phone)
  site.release(2, 'public/service-worker.js')
  await phone.open()
  await expectRelease(page, 2)
  expect(await page.evaluate(() => caches.keys())).toEqual([])
  site.release(3)
  await phone.open()
  expect(await runs(page)).toBe(3)
  await isKept(page)
})

test('an update is offered once, and starts on a return to the page unless somebody is typing', async ({
  phone,
  site,
}) => {
  const page = await openKeptHome(phone)
  const prompt = page.getByRole('dialog')
  site.release(2)
  await tab(page, 'Statistics').click()
  await expect(prompt).toContainText('Update news!')
  await expect(prompt).toBeFocused()
  await page.getByRole('button', { name: 'Maybe later' }).click()
  await tab(page, 'Home').click()
  await expect(tab(page, 'Home')).toHaveAttribute('aria-selected', 'true')
  await page.waitForTimeout(500)
  await expect(prompt).toBeHidden()

  await page.evaluate(() => document.body.append(document.createElement('input')))
  const input = page.locator('body > input')
  await input.focus()
  await comeToFront(page)
  await page.waitForTimeout(2_000)
  expect(await runs(page)).toBe(1)

  await input.blur()
  await comeToFront(page)
  await expectRelease(page, 2)
})

test('the prompt updates all tabs once pictures have loaded', async ({ phone, site }) => {
  const page = await openKeptHome(phone)
  const other = await page.context().newPage()
  await other.goto(site.address)
  await expect(tab(other, 'Home')).toBeVisible()
  site.release(2)
  await tab(page, 'Statistics').click()
  await expect(button(phone, /3 sec upgrade/)).toBeVisible()
  await page.evaluate(() => {
    new Image().src = '/assets/slow.png'
  })
  await button(phone, /3 sec upgrade/).click()
  await page.waitForTimeout(2_000)
  expect(await runs(page)).toBe(1)
  site.slowPicture!.sendStatus(404)
  for (const each of [page, other]) await expectRelease(each, 2)
})

test.describe('in a browser that has cached nothing', () => {
  test.use({ contextOptions: { serviceWorkers: 'block' } })

  test('a screen and a language that do not arrive can be retried', async ({ phone }) => {
    const { page } = phone
    const scripts = `**/${SCRIPTS}/**`
    await openLivedInHome(phone)
    await page.route(scripts, () => {})
    await openRoute(page, RouteName.ChangeLanguage)
    await expect(button(phone, 'Try again')).toBeVisible()
    await button(phone, 'Try again').click()
    await expect(button(phone, 'Try again')).toBeHidden()
    await page.unroute(scripts)
    const german = page.getByRole('radio', { name: /Deutsch/ })
    await german.click()

    await page.route(scripts, () => {})
    await button(phone, 'Save').click()
    await button(phone, 'Change').click()
    await expect(page.getByText('Internet connection error')).toBeVisible()
    await page.unroute(scripts)
    // The app must not restart now, because the person may be typing.
    await page.waitForTimeout(3_000)
    await expect(german).toBeChecked()
  })
})
