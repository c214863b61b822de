/** How long a period's statistics take, in Chromium on a processor slowed four times. */
import { chromium, type Locator } from '@playwright/test'
import { wait } from '#/domain/wait'
import { findBrowser } from '../../scripts/browser.mjs'
import buildApp from './build-app'
import { startInstallation } from './helpers'
import { median, openHome } from './home.bench'

const ROUTINES = 30
const WEEK = '[aria-label^="Habit 1.. Done"]'
const MONTH = '[aria-label^="Habit 1.. Success rate"]'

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

async function measureSteps(arrow: Locator, firstRoutine: string, steps: number) {
  const durations: number[] = []
  for (let step = 0; step < steps; step++) {
    await wait(4_000)
    durations.push(await measurePress(arrow, firstRoutine))
  }
  return median(durations)
}

export async function bench() {
  const removeApp = buildApp()
  const { installation, stop } = await startInstallation()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  const figures = []
  for (const [history, days] of [
    ['two months', 62],
    ['three years', 1_096],
  ] as const) {
    const { page } = await openHome(browser, installation, ROUTINES, days)
    const measure = async (
      name: string,
      arrow: string,
      first: string,
      steps: number,
      aim: number,
    ) => ({
      name: `Statistics of ${ROUTINES} routines after ${history}: ${name}`,
      value: await measureSteps(page.getByRole('button', { name: arrow }), first, steps),
      unit: 'ms',
      aim,
    })
    await page.getByRole('tab', { name: 'Statistics' }).click()
    await page.locator(WEEK).waitFor({ timeout: 60_000 })
    figures.push(await measure('a week', 'Previous week', WEEK, 4, 1_000))
    figures.push(await measure('a week seen before', 'Next week', WEEK, 4, 200))
    await page.getByRole('tab', { name: 'Monthly' }).click()
    await page.locator(MONTH).waitFor({ timeout: 60_000 })
    // The month before the last is not a whole one in the shorter history.
    figures.push(await measure('a month', 'Previous month', MONTH, 1, 2_000))
    figures.push(await measure('a month seen before', 'Next month', MONTH, 1, 200))
    await page.context().close()
  }
  await browser.close()
  stop()
  removeApp?.()
  return figures
}
