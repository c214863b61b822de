/** Which files of the built app a returning person's browser downloads, and when. */
import { readdirSync, readFileSync, statSync } from 'node:fs'
import { basename, join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { RouteName } from '#/services/routes'
import { logOut } from './account-steps'
import { expect, test } from './helpers'
import { openLivedInHome, openRoute } from './steps'

test.describe.configure({ timeout: 180_000 })

/**
 * In bytes after gzip, summed over the scripts that the page names. The limit below is for
 * uncompressed files.
 */
const LARGEST_START = 860_000
const MOST_ROOM = 9_000_000

const built = (path: string) => join(process.env.APP_FOLDER!, path)
const read = (path: string) => readFileSync(path, 'utf8')
const filesIn = (folder: string) => readdirSync(folder, { recursive: true, encoding: 'utf8' })

const SCRIPTS = '/_expo/static/js/web/'
/**
 * Returns paths as they appear in an address, so they can be compared with a request's `pathname`
 * and also be passed to `built`.
 */
const listScripts = () =>
  filesIn(built(SCRIPTS))
    .filter(name => name.endsWith('.js'))
    .map(name => SCRIPTS + name)

/** A built file's name, without the hash of its content. */
const nameOf = (path: string) => basename(path).replace(/[-.][0-9a-f]{32}\./, '.')

/** The texts and emoji names of other languages are only downloaded when they are used. */
const isOfLanguage = (path: string) => /^(?!en)([a-z]{2}|zh-\w+)\.js$/.test(nameOf(path))

test('the Home table needs only the scripts in the page, and they stay small', async ({
  phone,
}) => {
  const named = read(built('index.html')).match(/(?<=<script src=")[^"]+/g)!
  // Blocks each script that the page does not name itself. If Home needed one of them, its table
  // would not appear.
  const isLater = ({ pathname }: URL) => pathname.endsWith('.js') && !named.includes(pathname)
  await phone.page.route(isLater, route => route.abort())
  await openLivedInHome(phone)

  const sizes = named.map(path => gzipSync(readFileSync(built(path))).length)
  expect(sizes.reduce((sum, size) => sum + size)).toBeLessThanOrEqual(LARGEST_START)

  // Other languages load their texts separately. This must not load the screens' shared script.
  const standalone = await phone.page.evaluate<string[]>('sharedScript.standalone')
  // Selects bundles named index.js that the page does not load at the start. Each must be listed
  // as standalone, and the list may contain more.
  const texts = listScripts().filter(path => nameOf(path) === 'index.js' && !named.includes(path))
  expect(standalone).toEqual(expect.arrayContaining(texts))
})

test('all scripts download after Home has been open for a while, and then the app works offline', async ({
  phone,
}) => {
  const { page } = phone
  const press = (role: 'tab' | 'button', name: string) =>
    page.getByRole(role, { name, exact: true }).last().click()
  // Lists the paths in all of the page's caches, whichever cache holds them.
  const listKept = () =>
    page.evaluate(async () => {
      const names = await caches.keys()
      const kept = await Promise.all(names.map(async name => (await caches.open(name)).keys()))
      return kept.flat().map(({ url }) => new URL(url).pathname)
    })

  await test.step('the shared script fails at first', async () => {
    // Compares without the hash, which changes with the file's content.
    const isShared = ({ pathname }: URL) => nameOf(pathname) === '__common.js'
    await page.route(isShared, route => route.abort())
    await openLivedInHome(phone)
    // Nothing may be cached directly after Home opens; the downloads come later.
    expect(await listKept()).toEqual([])
    await press('tab', 'Statistics')
    await expect(page.getByRole('button', { name: 'Try again' })).toBeVisible()
    // From here on the shared script can be fetched, which the next step relies on.
    await page.unroute(isShared)
  })

  await test.step('all scripts are downloaded automatically, and take little space', async () => {
    const standalone = await page.evaluate<string[]>('sharedScript.standalone')
    // Leaves out what is fetched only on use. A script named ko.js is left out, for example, while
    // en.js has to be cached.
    const wanted = listScripts().filter(path => !isOfLanguage(path) && !standalone.includes(path))
    // The limit is long because downloading starts only after Home has been open for a while.
    await expect.poll(listKept, { timeout: 120_000 }).toEqual(expect.arrayContaining(wanted))
    // Looks up each cached path in the build folder, so a cached path without a built file makes
    // this throw.
    const sizes = (await listKept()).map(path => statSync(built(path)).size)
    expect(sizes.reduce((sum, size) => sum + size)).toBeLessThan(MOST_ROOM)
    // Only newcomers need the questionnaire's catalogues, so everyday scripts do not export them.
    const everyday = wanted
      .filter(path => nameOf(path) !== 'screens.js')
      .map(path => read(built(path)))
    expect(everyday.join()).not.toMatch(/get\w*CounselOnboardingRoutines/)
  })

  // Ends where another call can start, since it runs once online to see the picture and once
  // offline to find it again.
  const openPet = async () => {
    await press('tab', 'Discover')
    await press('button', 'Life')
    await press('button', '🐶 A routine with my pet')
    const picture = page.locator('img[src*="pet-routine"]').last()
    await expect(picture).toHaveJSProperty('complete', true)
    // `complete` is also true for an image that failed, so only the width proves that the picture
    // is there.
    await expect(picture).not.toHaveJSProperty('naturalWidth', 0)
    await press('button', 'Back')
  }

  await test.step('without a network the page loads, with the pictures that were seen', async () => {
    await openPet()
    await phone.setOffline(true)
    // Loads the page anew without a network, so everything shown from here on comes from what was
    // kept.
    await phone.open()
    await expect(page.getByText('💧 Drink water')).toBeVisible()
    await press('tab', 'Statistics')
    await expect(page.getByRole('tab', { name: 'Monthly' })).toBeVisible()
    await openPet()

    // The texts of other languages are not cached.
    await openRoute(page, RouteName.ChangeLanguage)
    await page.getByRole('radio', { name: /한국어/ }).click()
    await press('button', 'Save')
    await press('button', 'Change')
    // The language's texts were never fetched, so the change has to end in a message instead of a
    // broken screen.
    await expect(page.getByRole('status')).toContainText('Internet connection error')
    await press('button', 'Back')

    await logOut(phone)
    await expect(page.getByRole('button', { name: 'Next' })).toBeVisible()
    // Logging out offline must lead to the first screen, with none of the tabs left.
    await expect(page.getByRole('tab')).toHaveCount(0)
  })
})
