/** Measures whether weeks open more slowly with years of records in the cache. */
import { chromium, type Page } from '@playwright/test'
import { addDays } from '#/domain/dates'
import { wait } from '#/domain/wait'
import { findBrowser } from '../../scripts/browser.mjs'
import { Phone, startInstallation } from './helpers'
import { giveRoutines, median } from './home.bench'

const ROUTINES = 30
const MEASURED_WEEKS = 7
const [MONTH, THREE_YEARS] = [4, 156]
/** In milliseconds. Trimming the cache can block all reads for this long. */
const LONGEST_TRIM = 5_000

/** Swipes to the previous week, which is not cached yet, and waits for its records. */
async function openWeekBefore(page: Page, weeksBack: number): Promise<number> {
  const { y, height } = (await page
    .getByRole('tab', { name: /^\w{3} \d/, selected: true })
    .boundingBox())!
  // A swipe back selects the week's last day.
  const sunday = addDays(new Date(), (7 - new Date().getDay()) % 7)
  await page.mouse.move(60, y + height / 2)
  await page.mouse.down()
  await page.mouse.move(330, y + height / 2, { steps: 4 })
  const start = performance.now()
  await page.mouse.up()
  // Every day in this history is green. A locator would check only twice a second.
  await page.waitForFunction(
    date =>
      document.querySelector(`[aria-selected="true"][aria-label$=" ${date} Green light"]`) &&
      document.querySelector('[aria-label*="Habit 1."][aria-pressed="true"]'),
    addDays(sunday, -7 * weeksBack).getDate(),
    { timeout: 60_000 },
  )
  return performance.now() - start
}

export async function bench() {
  const { installation, stop } = await startInstallation()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } })
  await context.clock.install()
  const page = await context.newPage()
  const phone = new Phone(installation, context, page)
  const weeks = THREE_YEARS + MEASURED_WEEKS
  await giveRoutines(
    installation,
    await phone.signIn('years@example.com'),
    ROUTINES,
    7 * weeks + 14,
  )
  await phone.open()
  await page.getByRole('button', { name: 'Habit 1.' }).last().waitFor({ timeout: 60_000 })

  let week = 0
  /** The client trims its cache every five minutes. Here this happens once for each opened week. */
  async function liveWeeks(count: number, pause: number): Promise<number[]> {
    const durations: number[] = []
    while (durations.length < count) {
      await context.clock.fastForward('05:01')
      await context.clock.setSystemTime(new Date())
      await wait(pause)
      week += 1
      durations.push(await openWeekBefore(page, week))
    }
    return durations
  }

  await liveWeeks(MONTH, 0)
  const early = median(await liveWeeks(MEASURED_WEEKS, LONGEST_TRIM))
  const hurried = await liveWeeks(THREE_YEARS - week, 0)
  const late = median(await liveWeeks(MEASURED_WEEKS, LONGEST_TRIM))
  await browser.close()
  stop()

  return [
    { name: 'A new week with a month of 30 routines in the cache', value: early, unit: 'ms' },
    { name: 'The same after three years', value: late / early, unit: '×', aim: 1.3 },
    {
      name: 'The slowest of seven weeks that were opened when the cache was about to be trimmed',
      value: Math.max(...hurried.slice(-MEASURED_WEEKS)),
      unit: 'ms',
    },
  ]
}
