/** Which files of the built app a returning person's browser downloads, and when. */
import { readdirSync, readFileSync } from 'node:fs'
import { basename, join } from 'node:path'
import { gzipSync } from 'node:zlib'
import type { Page } from '@playwright/test'
import { RouteName } from '#/services/routes'
import { logOut } from './account-steps'
import { expect, test } from './helpers'
import { openLivedInHome, openRoute } from './steps'

test.describe.configure({ timeout: 180_000 })

const LARGEST_START = 860_000

const built = (path: string) => join(process.env.APP_FOLDER!, path)
const read = (path: string) => readFileSync(path, 'utf8')
const filesIn = (folder: string) => readdirSync(folder, { recursive: true, encoding: 'utf8' })

const SCRIPTS = '/_expo/static/js/web/'
const listScripts = () =>
  filesIn(built(SCRIPTS))
    .filter(name => name.endsWith('.js'))
    .map(name => SCRIPTS + name)

/** A built file's name, without the hash of its content. */
const nameOf = (path: string) => basename(path).replace(/[-.][0-9a-f]{32}\./, '.')

function listenToDownloads(page: Page): string[] {
  const paths: string[] = []
  page.on('requestfinished', request => paths.push(new URL(request.url()).pathname))
  return paths
}

/** The picture files of the English app. */
const listPictures = () =>
  ['images', 'media-en'].flatMap(table =>
    [...read(`src/assets/${table}.ts`).matchAll(/from '.*\/images\/.*\/(.*)'/g)].map(
      ([, name]) => name!,
    ),
  )

const newcomerFiles = /^(screens\.js|intro-)/
/** Texts and emoji of other languages, and an unzip library for developers. */
const spareScripts = /^(index|(?!en)[a-z]{2}|zh-\w+|browser)\.js$/

test('the Home table needs only the scripts in the page, and they stay small', async ({
  phone,
}) => {
  const named = read(built('index.html')).match(/(?<=<script src=")[^"]+/g)!
  const isLater = ({ pathname }: URL) => pathname.endsWith('.js') && !named.includes(pathname)
  await phone.page.route(isLater, route => route.abort())
  await openLivedInHome(phone)

  const sizes = named.map(path => gzipSync(readFileSync(built(path))).length)
  expect(sizes.reduce((sum, size) => sum + size)).toBeLessThanOrEqual(LARGEST_START)

  // Other languages load their texts separately. This must not load the screens' shared script.
  const standalone = await phone.page.evaluate<string[]>('sharedScript.standalone')
  const texts = listScripts().filter(path => nameOf(path) === 'index.js' && !named.includes(path))
  expect(standalone).toEqual(expect.arrayContaining(texts))
})

test('everything but onboarding downloads in the background, even after an outage, and then works offline', async ({
  phone,
}) => {
  const { page } = phone
  const press = (role: 'tab' | 'button', name: string) =>
    page.getByRole(role, { name, exact: true }).last().click()
  const downloads = listenToDownloads(page)

  await test.step('the scripts fail at first', async () => {
    const isShared = ({ pathname }: URL) => nameOf(pathname) === '__common.js'
    await page.route(isShared, route => route.abort())
    await openLivedInHome(phone)
    await press('tab', 'Statistics')
    await expect(page.getByRole('button', { name: 'Try again' })).toBeVisible()
    // Screens that are not next to Home have also been requested by now.
    await page.waitForRequest(/sign-in-screen/)
    await page.unroute(isShared)
  })

  await test.step('they download automatically, without those of onboarding', async () => {
    const wanted = [
      ...listScripts()
        .map(nameOf)
        .filter(name => !spareScripts.test(name)),
      ...listPictures(),
    ].filter(name => !newcomerFiles.test(name))
    const missing = () => wanted.filter(name => !downloads.map(nameOf).includes(name))
    await expect.poll(missing, { timeout: 120_000 }).toEqual([])

    expect(downloads.map(nameOf).filter(name => newcomerFiles.test(name))).toEqual([])
    const code = downloads.filter(path => path.endsWith('.js')).map(path => read(built(path)))
    // Exports of the questionnaire's catalogues.
    expect(code.join()).not.toMatch(/get\w*CounselOnboardingRoutines/)
  })

  const findKeptPage = async () => (await caches.match('/'))?.status
  await expect.poll(() => page.evaluate(findKeptPage), { timeout: 30_000 }).toBe(200)

  await test.step('nothing is missing offline', async () => {
    const missed: string[] = []
    page.on('requestfailed', request => missed.push(request.url()))
    await phone.setOffline(true)
    await press('button', 'Try again')
    await expect(page.getByRole('button', { name: 'Try again' })).toBeHidden()
    await press('tab', 'Discover')
    await press('button', 'Life')
    await press('button', '🐶 A routine with my pet')
    const picture = page.locator('img[src*="pet-routine"]').last()
    await expect(picture).toHaveJSProperty('complete', true)
    await expect(picture).not.toHaveJSProperty('naturalWidth', 0)
    expect(missed.filter(url => /\.(js|png)$/.test(url))).toEqual([])
  })

  await test.step('the page loads offline', async () => {
    await phone.open()
    await expect(page.getByText('💧 Drink water')).toBeVisible()

    // The texts of other languages are not cached.
    await openRoute(page, RouteName.ChangeLanguage)
    await page.getByRole('radio', { name: /한국어/ }).click()
    await press('button', 'Save')
    await press('button', 'Change')
    await expect(page.getByRole('status')).toContainText('Internet connection error')
    await press('button', 'Back')

    await logOut(phone)
    // Signing in needs a network anyway, so its screens are not cached.
    await expect(page.getByRole('button', { name: 'Try again' })).toBeVisible()
    await expect(page.getByRole('tab')).toHaveCount(0)
  })
})
