/** Measures times inside the page, without the test's own round trips. */
import type { JSHandle, Locator, Page } from '@playwright/test'

/** An element to wait for, on the visible screen. */
export interface Sight {
  selector: string
  text?: string
}

declare global {
  var stopwatch: Promise<number>
}

/** Runs in the page. Measures from the next press, or otherwise from the page's navigation. */
function startStopwatch({ selector, text = '' }: Sight): void {
  let start = 0
  addEventListener(
    'pointerup',
    ({ timeStamp }) => {
      start = timeStamp
    },
    { capture: true, once: true },
  )
  globalThis.stopwatch = new Promise(resolve => {
    const observer = new MutationObserver(() => {
      const isThere = [...document.querySelectorAll(selector)].some(
        found => found.textContent.includes(text) && !found.closest('[aria-hidden=true]'),
      )
      if (!isThere) return
      observer.disconnect()
      // A message that is sent in a frame arrives after that frame has been painted.
      requestAnimationFrame(() => {
        const { port1, port2 } = new MessageChannel()
        port1.onmessage = () => resolve(performance.now() - start)
        port2.postMessage('painted')
      })
    })
    observer.observe(document, { subtree: true, childList: true, attributes: true })
  })
}

export async function measurePress(pressed: Locator, sight: Sight): Promise<number> {
  const page = pressed.page()
  const { x, y, width, height } = (await pressed.boundingBox())!
  await page.evaluate(startStopwatch, sight)
  // `Locator.click` would add its own checks to the time.
  await page.mouse.click(x + width / 2, y + height / 2)
  return page.evaluate(() => stopwatch)
}

/** Swipes sideways, and returns how long afterwards each of the sights was painted. */
export async function measureSwipe(page: Page, y: number, [from, to]: number[], sights: Sight[]) {
  await page.mouse.move(from!, y)
  await page.mouse.down()
  await page.mouse.move(to!, y, { steps: 4 })
  const stopwatches: JSHandle<{ time: Promise<number> }>[] = []
  for (const sight of sights) {
    await page.evaluate(startStopwatch, sight)
    stopwatches.push(await page.evaluateHandle(() => ({ time: stopwatch })))
  }
  await page.mouse.up()
  return Promise.all(stopwatches.map(handle => handle.evaluate(({ time }) => time)))
}

/** Reloads the page, and returns how long it took to paint the sight. */
export type Load = () => Promise<number>

export async function measureLoads(page: Page, sight: Sight): Promise<Load> {
  const address = page.url()
  await page.addInitScript(startStopwatch, sight)
  return async () => {
    await page.goto(address)
    return page.evaluate(() => stopwatch)
  }
}

/** Slows the page down to the CPU of a cheap phone. */
export async function slowDown(page: Page): Promise<void> {
  const devTools = await page.context().newCDPSession(page)
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
}
