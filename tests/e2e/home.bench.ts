/** Measures waiting times on the Home screen, in Chromium with 4× CPU throttling. */
import { readFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'
import { type Browser, chromium, type Locator, type Page } from '@playwright/test'
import { RoutineTime } from '#/domain/enums'
import { wait } from '#/domain/wait'
import { openDatabase, storeDocuments } from '#cloud/local/database'
import { liveThrough } from '#cloud/local/lives'
import { inventProfile } from '#cloud/local/lives/profile'
import type { Installation } from '#cloud/local/serve-app'
import { findBrowser } from '../../scripts/browser.mjs'
import { Phone, startInstallation } from './helpers'
import { type Load, measureLoads, measurePress, type Sight, slowDown } from './stopwatch'

const TAPS = 15
const STARTS = 7
const TAB_ROUNDS = 3
const SCROLLS = 5

export const median = (values: number[]): number =>
  values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!

export async function giveRoutines(
  installation: Installation,
  userUid: string,
  count: number,
  days: number,
) {
  const times = [RoutineTime.Morning, RoutineTime.Day, RoutineTime.Night]
  const routines = Array.from({ length: count }, (_, index) => ({
    icon: ['💧', '🧘', '📚', '🏃'][index % 4]!,
    title: `Habit ${index + 1}.`,
    occasion: 'After getting up',
    time: [times[index % 3]!],
  }))
  const database = openDatabase(installation)
  const profile = inventProfile(userUid)
  const life = { profile, days, diligence: 1, doneToday: 0, routines }
  await storeDocuments(database, liveThrough(life))
  await database.terminate()
}

export async function openHome(
  browser: Browser,
  installation: Installation,
  count: number,
  days = 28,
) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } })
  // Otherwise the request for a review would cover the table.
  await context.addInitScript(() => {
    localStorage.setItem('dayvantor.IN_APP_REVIEW_AFTER_7_DAYS_HOME_MODAL_KEY', 'strue')
  })
  const page = await context.newPage()
  const phone = new Phone(installation, context, page)
  await giveRoutines(installation, await phone.signIn(`${count}-${days}@example.com`), count, days)
  await phone.open()
  await record(page, 1).waitFor({ timeout: 60_000 })
  await wait(3_000)
  await slowDown(page)
  return { phone, page }
}

const record = (page: Page, routine: number): Locator =>
  page.getByRole('button', { name: `Habit ${routine}.` }).last()

/** From the press until `changed` has been painted in its other state. */
async function measureChange(pressed: Locator, changed: Locator): Promise<number> {
  const { name, isOn } = await changed.evaluate(({ ariaLabel, ariaPressed }) => ({
    name: ariaLabel?.match(/Habit \d+\./)?.[0] ?? ariaLabel,
    isOn: ariaPressed === 'true',
  }))
  return measurePress(pressed, { selector: `[aria-pressed="${!isOn}"][aria-label*="${name}"]` })
}

/** The fastest possible tap in this browser: a button that changes its own text. */
async function measureBarePage(browser: Browser): Promise<number> {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } })
  const onClick = "this.textContent = this.ariaPressed = this.ariaPressed !== 'true'"
  await page.goto(`data:text/html,<button aria-label="bare" onclick="${onClick}">false</button>`)
  await slowDown(page)
  const button = page.getByRole('button')
  const durations: number[] = []
  for (let tap = 0; tap < TAPS; tap++) {
    await wait(800)
    durations.push(await measureChange(button, button))
  }
  await page.close()
  return median(durations)
}

async function measureTaps(page: Page): Promise<number> {
  const durations: number[] = []
  for (let tap = 0; tap < TAPS; tap++) {
    const cell = record(page, 1 + (tap % 6))
    durations.push(await measureChange(cell, cell))
    // Waits until the animation and the toast are over.
    await wait(1_500)
  }
  return median(durations)
}

/** Nothing is done today and everything on all other days, so that each press changes the cells. */
export async function measureDays(page: Page): Promise<number> {
  const days = page.getByRole('tab', { name: /\d/ })
  const today = page.getByRole('tab', { name: /\d/, selected: true })
  const position = await today.evaluate(day => [...day.parentElement!.children].indexOf(day))
  // On the first day of the week, the others are in the future, where nothing is done either.
  if (position === 0) {
    await record(page, 7).click()
    await wait(1_500)
  }
  const durations: number[] = []
  for (let press = 0; press < TAPS; press++) {
    const target = days.nth(press % 2 === 0 ? (position || 7) - 1 : position)
    durations.push(await measureChange(target, record(page, 7)))
    await wait(800)
  }
  return median(durations)
}

/** The longest time between two frames during a long scroll. */
async function measureScroll(page: Page, step: number): Promise<number> {
  await page.mouse.move(200, 500)
  const longest = page.evaluate(async () => {
    const start = performance.now()
    let last = start
    let longest = 0
    while (last - start < 3_000) {
      const now = await new Promise<number>(requestAnimationFrame)
      longest = Math.max(longest, now - last)
      last = now
    }
    return longest
  })
  for (let turn = 0; turn < 60; turn++) {
    await page.mouse.wheel(0, step)
    await wait(32)
  }
  return longest
}

async function measureScrolls(page: Page): Promise<number> {
  const durations: number[] = []
  for (let scroll = 0; scroll < SCROLLS; scroll++) {
    await wait(1_000)
    durations.push(await measureScroll(page, scroll % 2 === 0 ? 80 : -80))
  }
  return median(durations)
}

const firstRow: Sight = { selector: '[aria-pressed][aria-label*="Habit 1."]' }

/** The compressed size of the scripts that the page requested in its first milliseconds, in kB. */
async function weighScripts(page: Page, milliseconds: number): Promise<number> {
  const scripts = await page.evaluate(
    end =>
      performance
        .getEntriesByType('resource')
        .filter(({ name, startTime }) => name.endsWith('.js') && startTime < end)
        .map(({ name }) => new URL(name).pathname),
    milliseconds,
  )
  const sizes = scripts.map(path => gzipSync(readFileSync(process.env.APP_FOLDER + path)).length)
  return sizes.reduce((sum, size) => sum + size) / 1_000
}

async function measureStarts(page: Page, load: Load) {
  const durations: number[] = []
  const sizes: number[] = []
  for (let start = 0; start < STARTS; start++) {
    const duration = await load()
    await wait(3_000)
    durations.push(duration)
    sizes.push(await weighScripts(page, duration))
  }
  return { duration: median(durations), kilobytes: median(sizes) }
}

/** Each tab with the heading of its screen. */
const OTHER_TABS = [
  ['Statistics', 'Statistics'],
  ['Discover', 'Discover'],
  ['Social', 'Social'],
  ['MY', 'My Page'],
] as const

/** Measures the time to each tab's screen. Other benchmarks cover the loading of its data. */
async function visitTabs(page: Page): Promise<number[]> {
  const tab = (name: string) => page.getByRole('tablist').last().getByRole('tab', { name })
  const durations: number[] = []
  for (const [name, text] of OTHER_TABS) {
    durations.push(await measurePress(tab(name), { selector: '[role=heading]', text }))
    await wait(2_000)
  }
  durations.push(await measurePress(tab('Home'), firstRow))
  await wait(1_000)
  return durations
}

/** The median of the slowest tab over several rounds. */
const slowestTab = (rounds: number[][]): number =>
  Math.max(...rounds[0]!.map((_, tab) => median(rounds.map(round => round[tab]!))))

/** Restarts the app several times, and visits all tabs twice each time. */
async function measureTabs(page: Page, load: Load) {
  const first: number[][] = []
  const again: number[][] = []
  for (let round = 0; round < TAB_ROUNDS; round++) {
    await load()
    await wait(4_000)
    first.push((await visitTabs(page)).slice(0, OTHER_TABS.length))
    again.push(await visitTabs(page))
  }
  return { first: slowestTab(first), again: slowestTab(again) }
}

export async function bench() {
  const { installation, stop } = await startInstallation()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  const figures: { name: string; value: number; unit: string; aim?: number }[] = []
  const note = (name: string, value: number, aim?: number, unit = 'ms') =>
    figures.push({ name, value, unit, aim })

  const bare = await measureBarePage(browser)
  note('From a tap to the painted text on a bare page', bare)

  async function measureTable(rows: number): Promise<Page> {
    const { page } = await openHome(browser, installation, rows)
    const tap = await measureTaps(page)
    note(`From a tap to the painted cell, ${rows} rows`, tap)
    note('The same relative to the bare page', tap / bare, undefined, '×')
    note(`Changing the day, ${rows} rows`, await measureDays(page))
    return page
  }

  const many = await measureTable(200)
  note('The longest frame while scrolling 200 rows', await measureScrolls(many))
  await many.context().close()

  const few = await measureTable(20)
  const load = await measureLoads(few, firstRow)
  const starts = await measureStarts(few, load)
  note('A start with cached data until the table', starts.duration, 1_000)
  note('Compressed JavaScript loaded until then', starts.kilobytes, 860, 'kB')
  const tabs = await measureTabs(few, load)
  note('The slowest other tab, the first time', tabs.first, 500)
  note('The slowest tab, again', tabs.again, 100)

  await browser.close()
  stop()
  return figures
}
