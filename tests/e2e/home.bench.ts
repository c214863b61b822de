/** What a person waits for on the Home screen, in Chromium on a processor slowed four times. */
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
import buildApp from './build-app'
import { Phone, startInstallation } from './helpers'

const SLOWER = 4
const TAPS = 15

/** What else the machine does meanwhile only ever adds to a duration: the lower ones are the app's. */
export const lowerQuartile = (values: number[]): number =>
  values.sort((a, b) => a - b)[Math.floor(values.length / 4)]!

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
  // The question for a review would lie over the table.
  await context.addInitScript(() => {
    localStorage.setItem('dayvantor.IN_APP_REVIEW_AFTER_7_DAYS_HOME_MODAL_KEY', 'strue')
  })
  const page = await context.newPage()
  const phone = new Phone(installation, context, page)
  await giveRoutines(installation, await phone.signIn(`${count}-${days}@example.com`), count, days)
  await phone.open()
  await record(page, 1).waitFor({ timeout: 60_000 })
  await wait(3_000)
  const devTools = await context.newCDPSession(page)
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
  return { phone, page }
}

const record = (page: Page, routine: number): Locator =>
  page.getByRole('button', { name: `Habit ${routine}.` }).last()

/** From the press until the record cell has been painted in its new state. */
async function measurePress(pressed: Locator, changed: Locator): Promise<number> {
  const { x, y, width, height } = (await pressed.boundingBox())!
  const painting = await changed.evaluateHandle(cell => ({
    duration: new Promise<number>(resolve => {
      let start = 0
      addEventListener(
        'pointerup',
        event => {
          start = event.timeStamp
        },
        { capture: true, once: true },
      )
      const observer = new MutationObserver(() => {
        observer.disconnect()
        requestAnimationFrame(() => {
          const { port1, port2 } = new MessageChannel()
          port1.onmessage = () => resolve(performance.now() - start)
          port2.postMessage('painted')
        })
      })
      observer.observe(cell, { attributeFilter: ['aria-pressed'] })
    }),
  }))
  // A click on the locator would spend the page's time on checks of its own.
  await pressed.page().mouse.click(x + width / 2, y + height / 2)
  return painting.evaluate(({ duration }) => duration)
}

async function measureTaps(page: Page): Promise<number> {
  const durations: number[] = []
  for (let tap = 0; tap < TAPS; tap++) {
    const cell = record(page, 1 + (tap % 6))
    durations.push(await measurePress(cell, cell))
    // The next tap comes when the burst and the toast are over.
    await wait(1_500)
  }
  return lowerQuartile(durations)
}

/** Today nothing is done and on all other days everything, so that each press changes the cells. */
async function measureDays(page: Page): Promise<number> {
  const days = page.getByRole('tab', { name: /\d/ })
  const today = page.getByRole('tab', { name: /\d/, selected: true })
  const position = await today.evaluate(day => [...day.parentElement!.children].indexOf(day))
  const durations: number[] = []
  for (let press = 0; press < TAPS; press++) {
    const target = days.nth(press % 2 === 0 ? (position || 7) - 1 : position)
    durations.push(await measurePress(target, record(page, 7)))
    await wait(800)
  }
  return lowerQuartile(durations)
}

/** The longest time between two frames during a long scroll. */
async function measureScroll(page: Page): Promise<number> {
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
  for (let step = 0; step < 60; step++) {
    await page.mouse.wheel(0, 80)
    await wait(32)
  }
  return longest
}

async function measureStart(phone: Phone) {
  const durations: number[] = []
  for (let start = 0; start < 5; start++) {
    await phone.open()
    await record(phone.page, 1).waitFor({ timeout: 60_000 })
    durations.push(await phone.page.evaluate(() => performance.now()))
    if (start < 4) await wait(3_000)
  }
  const scripts = await phone.page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .map(({ name }) => new URL(name).pathname)
      .filter(path => path.endsWith('.js')),
  )
  const sizes = scripts.map(path => gzipSync(readFileSync(process.env.APP_FOLDER + path)).length)
  return {
    duration: lowerQuartile(durations),
    kilobytes: sizes.reduce((sum, size) => sum + size) / 1_000,
  }
}

export async function bench() {
  const removeApp = buildApp()
  const { installation, stop } = await startInstallation()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  const figures: { name: string; value: number; unit: string; aim?: number }[] = []
  const note = (name: string, value: number, aim: number, unit = 'ms') =>
    figures.push({ name, value, unit, aim })

  const few = await openHome(browser, installation, 20)
  note('From a tap to the painted cell, 20 rows', await measureTaps(few.page), 50)
  note('Changing the day, 20 rows', await measureDays(few.page), 100)
  const { duration, kilobytes } = await measureStart(few.phone)
  note('A start with cached data until the table', duration, 1_500)
  note('Compressed JavaScript loaded until then', kilobytes, 900, 'kB')

  const many = await openHome(browser, installation, 200)
  note('From a tap to the painted cell, 200 rows', await measureTaps(many.page), 100)
  note('Changing the day, 200 rows', await measureDays(many.page), 100)
  note('The longest frame while scrolling 200 rows', await measureScroll(many.page), 32)

  await browser.close()
  stop()
  removeApp?.()
  return figures
}
