/** Measures how long Discover's first cards take, in Chromium with 4× CPU throttling. */
import { chromium, type Page } from '@playwright/test'
import { wait } from '#/domain/wait'
import { findBrowser } from '../../scripts/browser.mjs'
import { startInstallation } from './helpers'
import { median, openHome } from './home.bench'

const VISITS = 5

/** From the press on the tab until four cards show with their pictures. */
async function measureFirstVisit(page: Page): Promise<number> {
  // The box is null while the tab is not visible, so callers have to wait for the tab first.
  const { x, y, width, height } = (await page.getByRole('tab', { name: 'Discover' }).boundingBox())!
  // `evaluateHandle` would wait for a promise returned directly. Wrapped in an object, it comes
  // back pending, so the listener is in place before the click.
  const showing = await page.evaluateHandle(() => ({
    duration: new Promise<number>(resolve => {
      addEventListener(
        'pointerup',
        async ({ timeStamp }) => {
          // Counts again once per frame, so the result is only as fine as the time between frames.
          for (let loaded = 0; loaded < 4; await new Promise(requestAnimationFrame))
            loaded = [...document.images].filter(
              ({ src, complete }) => complete && src.includes('recommend-'),
            ).length
          // The event's time stamp and `performance.now()` share one time origin, so a delay
          // before this handler ran is included.
          resolve(performance.now() - timeStamp)
        },
        { capture: true, once: true },
      )
    }),
  }))
  await page.mouse.click(x + width / 2, y + height / 2)
  return showing.evaluate(({ duration }) => duration)
}

export async function bench() {
  const { installation, stop } = await startInstallation()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  const { phone, page } = await openHome(browser, installation, 20)
  const durations: number[] = []
  for (let visit = 0; visit < VISITS; visit++) {
    await phone.open()
    await page.getByRole('tab', { name: 'Discover' }).waitFor({ timeout: 60_000 })
    // Keeps the work of starting the app from overlapping with the measured tap.
    await wait(3_000)
    durations.push(await measureFirstVisit(page))
  }
  await browser.close()
  stop()
  const name = 'From a tap on Discover to its first cards'
  return [{ name, value: median(durations), unit: 'ms', aim: 700 }]
}
