/** Measures how soon another week shows on Home, in Chromium with 4× CPU throttling. */
import { chromium, type Page } from '@playwright/test'
import { addDays, startOfDay } from '#/domain/dates'
import { wait } from '#/domain/wait'
import { findBrowser } from '../../scripts/browser.mjs'
import { startInstallation } from './helpers'
import { measureDays, median, openHome } from './home.bench'
import { measureSwipe, slowDown } from './stopwatch'

const ROUTINES = 30
const WEEKS = 5
/** Opened in quick succession, before the next one can be prefetched. */
const HURRIED_WEEKS = 4
const PAUSE = 1_500
const DELAY = 200
const ROW = '[aria-label*="Habit 1."][aria-pressed]'

/** Weeks begin on Monday. Swiping forward selects the first day of a week, and back the last. */
const monday = addDays(startOfDay(new Date()), -((new Date().getDay() + 6) % 7))

interface Opening {
  /** Until the rows show, and until they and the week strip show the results. */
  rows: number
  whole: number
}

/** Every day in this history is green, except today. */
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
    note('The same relative to another day', seen.whole / anotherDay, 1.5, '×')
    note(`The rows of a cached week${suffix}`, fromPhone.rows)
    note('Its records and lights', fromPhone.whole, 300)
    note(`The rows of a week that is not cached${suffix}`, fromCloud.rows)
    note('Its records and lights', fromCloud.whole, 300 + latency)
    note(`The same when swiping on immediately${suffix}`, hurried.whole, 500)
    await page.context().close()
  }
  await browser.close()
  stop()
  return figures
}
