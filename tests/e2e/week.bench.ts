/** How soon another week stands on Home, in Chromium on a processor slowed four times. */
import { chromium, type Page } from '@playwright/test'
import { addDays, startOfDay } from '#/domain/dates'
import { wait } from '#/domain/wait'
import { findBrowser } from '../../scripts/browser.mjs'
import { startInstallation } from './helpers'
import { measureDays, median, openHome } from './home.bench'
import { measureSwipe, slowDown } from './stopwatch'

const ROUTINES = 30
const WEEKS = 5
/** Opened one right after the other, before the phone can fetch the next one ahead. */
const HURRIED_WEEKS = 4
const PAUSE = 1_500
const DELAY = 200
const ROW = '[aria-label*="Habit 1."][aria-pressed]'

/** Weeks begin on Monday, and a swipe selects the day on the side that one comes from. */
const monday = addDays(startOfDay(new Date()), -((new Date().getDay() + 6) % 7))

interface Opening {
  /** Until the rows stand, and until they and the strip show what was done. */
  rows: number
  whole: number
}

/** Every day of this life was green, but for today. */
async function openWeek(
  page: Page,
  weeksBack: number,
  step: 1 | -1,
  pause: number,
): Promise<Opening> {
  const date = addDays(monday, -7 * weeksBack + (step < 0 ? 6 : 0)).getDate()
  const strip = (await page.getByRole('tab', { name: /^\w{3} \d/, selected: true }).boundingBox())!
  const day = (label: string) => `body:has([role=tab][aria-selected=true]${label})`
  const [rows, whole] = await measureSwipe(
    page,
    strip.y + strip.height / 2,
    step < 0 ? [60, 330] : [330, 60],
    [
      `${day(`:is([aria-label$=" ${date}"], [aria-label*=" ${date} "])`)} ${ROW}`,
      `${day(`[aria-label$=" ${date} Green light"]`)} ${ROW}[aria-pressed=true]`,
    ].map(selector => ({ selector })),
  )
  await wait(pause)
  return { rows: rows!, whole: whole! }
}

async function openWeeks(
  page: Page,
  weeks: number[],
  step: 1 | -1,
  pause = PAUSE,
): Promise<Opening> {
  const openings: Opening[] = []
  for (const week of weeks) openings.push(await openWeek(page, week, step, pause))
  return {
    rows: median(openings.map(({ rows }) => rows)),
    whole: median(openings.map(({ whole }) => whole)),
  }
}

export async function bench() {
  const { installation, stop } = await startInstallation()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  const figures: { name: string; value: number; unit: string; aim?: number }[] = []
  const note = (name: string, value: number, aim?: number, unit = 'ms') =>
    figures.push({ name, value, unit, aim })

  for (const [latency, suffix] of [
    [0, ''],
    [DELAY, `, the network ${DELAY} ms away`],
  ] as const) {
    const days = 7 * (WEEKS + HURRIED_WEEKS + 2) + latency / DELAY
    const { page } = await openHome(browser, installation, ROUTINES, days)
    const network = await page.context().newCDPSession(page)
    const throughput = { downloadThroughput: -1, uploadThroughput: -1 }
    await network.send('Network.emulateNetworkConditions', {
      offline: false,
      latency,
      ...throughput,
    })
    const anotherDay = await measureDays(page)
    const back = Array.from({ length: WEEKS }, (_, index) => index + 1)

    const fromCloud = await openWeeks(page, back, -1)
    const seen = await openWeeks(page, back.slice(0, -1).reverse(), 1)
    await page.reload()
    await page.getByRole('button', { name: 'Habit 1.' }).last().waitFor({ timeout: 60_000 })
    await wait(5_000)
    await slowDown(page)
    const fromPhone = await openWeeks(page, back, -1)
    const further = Array.from({ length: HURRIED_WEEKS }, (_, index) => WEEKS + 1 + index)
    await openWeeks(page, further.slice(0, 1), -1, 0)
    const hurried = await openWeeks(page, further.slice(1), -1, 0)

    note(`Another day, ${ROUTINES} rows${suffix}`, anotherDay)
    note(`A week seen in this run${suffix}`, seen.whole)
    note('The same in times another day', seen.whole / anotherDay, 1.5, '×')
    note(`The rows of a week from the phone's copies${suffix}`, fromPhone.rows)
    note('Its records and lights', fromPhone.whole, 300)
    note(`The rows of a week that is new to the phone${suffix}`, fromCloud.rows)
    note('Its records and lights', fromCloud.whole, 300 + latency)
    note(`The same when one swipes on at once${suffix}`, hurried.whole, 500)
    await page.context().close()
  }
  await browser.close()
  stop()
  return figures
}
