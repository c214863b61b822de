/** Whether a week opens slower once the phone has held years of records. */
import { chromium, type Page } from '@playwright/test'
import { addDays } from '#/domain/dates'
import { findBrowser } from '../../scripts/browser.mjs'
import buildApp from './build-app'
import { Phone, startInstallation } from './helpers'
import { giveRoutines, median } from './home.bench'

const ROUTINES = 30
const MEASURED_WEEKS = 7
const [MONTH, THREE_YEARS] = [4, 156]

/** Swipes to the week before, which the phone has never seen, and waits for its records. */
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
  // Every day of this life was green. A locator would look only twice a second.
  await page.waitForFunction(
    date =>
      document.querySelector(`[aria-selected="true"][aria-label$=" ${date} Green light"]`) &&
      document.querySelector('[aria-label^="Habit 1."][aria-pressed="true"]'),
    addDays(sunday, -7 * weeksBack).getDate(),
    { timeout: 60_000 },
  )
  return performance.now() - start
}

export async function bench() {
  const removeApp = buildApp()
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

  const durations: number[] = []
  for (let week = 1; week <= weeks; week++) {
    durations.push(await openWeekBefore(page, week))
    // The cloud's client trims its copies every five minutes: as often as in a lived week, or less.
    await context.clock.fastForward('05:01')
    await context.clock.setSystemTime(new Date())
    await page.waitForTimeout(300)
  }
  await browser.close()
  stop()
  removeApp?.()

  const after = (held: number) => median(durations.slice(held, held + MEASURED_WEEKS))
  return [
    {
      name: 'A new week with a month of 30 routines on the phone',
      value: after(MONTH),
      unit: 'ms',
    },
    {
      name: 'The same after three years',
      value: after(THREE_YEARS) / after(MONTH),
      unit: '×',
      aim: 1.3,
    },
  ]
}
