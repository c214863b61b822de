/** Measures how long statistics take to load, in Chromium with 4× CPU throttling. */
import { chromium, type Locator, type Page } from '@playwright/test'
import { wait } from '#/domain/wait'
import { findBrowser } from '../../scripts/browser.mjs'
import { startInstallation } from './helpers'
import { median, openHome } from './home.bench'

const ROUTINES = 30
const ROUNDS = 5
/** In milliseconds. Enough for the reads and downloads of a start. */
const START = 5_000
const AIMS = {
  'a week': 1_000,
  'a week seen before': 200,
  'a month': 2_000,
  'a month seen before': 200,
}
type Period = keyof typeof AIMS

const WEEK = '[aria-label*="Habit 1.. Done"]'
const MONTH = '[aria-label*="Habit 1.. Success rate"]'

/** From the press until the first routine of the next period has been painted. */
async function measurePress(pressed: Locator, firstRoutine: string): Promise<number> {
  const { x, y, width, height } = (await pressed.boundingBox())!
  const showing = await pressed.evaluateHandle(
    (_, selector) => ({
      duration: new Promise<number>(resolve => {
        addEventListener(
          'click',
          async ({ timeStamp }) => {
            // The press is rendered before the next frame, so the former period is gone by then.
            do await new Promise(requestAnimationFrame)
            while (!document.querySelector(selector))
            const { port1, port2 } = new MessageChannel()
            port1.onmessage = () => resolve(performance.now() - timeStamp)
            port2.postMessage('painted')
          },
          { capture: true, once: true },
        )
      }),
    }),
    firstRoutine,
  )
  await pressed.page().mouse.click(x + width / 2, y + height / 2)
  return showing.evaluate(({ duration }) => duration)
}

/** Restarts the app with an empty document cache, so that every period is new again. */
async function openStatisticsAnew(page: Page, home: string): Promise<void> {
  await page.goto(new URL('/fonts/fonts.css', home).href)
  await page.evaluate(async () => {
    for (const { name } of await indexedDB.databases())
      if (name?.startsWith('firestore/'))
        await new Promise(resolve => {
          indexedDB.deleteDatabase(name).onsuccess = resolve
        })
  })
  await page.goto(home)
  await page.getByRole('tab', { name: 'Statistics' }).click({ timeout: 60_000 })
  await page.locator(WEEK).waitFor({ timeout: 60_000 })
  await wait(START)
}

async function measurePeriods(page: Page) {
  const home = page.url()
  const durations: Record<Period, number[]> = {
    'a week': [],
    'a week seen before': [],
    'a month': [],
    'a month seen before': [],
  }
  async function step(period: Period, name: string, firstRoutine: string) {
    await wait(2_000)
    durations[period].push(await measurePress(page.getByRole('button', { name }), firstRoutine))
  }
  for (let round = 0; round < ROUNDS; round++) {
    await openStatisticsAnew(page, home)
    await step('a week', 'Previous week', WEEK)
    await step('a week seen before', 'Next week', WEEK)
    await page.getByRole('tab', { name: 'Monthly' }).click()
    await page.locator(MONTH).waitFor({ timeout: 60_000 })
    // In the shorter history, the month before last is not complete.
    await step('a month', 'Previous month', MONTH)
    await step('a month seen before', 'Next month', MONTH)
  }
  return Object.entries(durations) as [Period, number[]][]
}

export async function bench() {
  const { installation, stop } = await startInstallation()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  const figures = []
  for (const [history, days] of [
    ['two months', 62],
    ['three years', 1_096],
  ] as const) {
    const { page } = await openHome(browser, installation, ROUTINES, days)
    for (const [period, durations] of await measurePeriods(page))
      figures.push({
        name: `Statistics of ${ROUTINES} routines after ${history}: ${period}`,
        value: median(durations),
        unit: 'ms',
        aim: AIMS[period],
      })
    await page.context().close()
  }
  await browser.close()
  stop()
  return figures
}
