/** Takes times inside the page, where the test's own round trips do not count. */
import type { JSHandle, Locator, Page } from '@playwright/test'

/** What is waited for: an element of the screen in front. */
export interface Sight {
  selector: string
  /** A part of its text. */
  text?: string
}

declare global {
  var stopwatch: Promise<number>
}

/** Runs in the page. Counts from the next press, or without one from the page's request. */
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
      // A message that a frame sends arrives when that frame has been laid out and painted.
      requestAnimationFrame(() => {
        const { port1, port2 } = new MessageChannel()
        port1.onmessage = () => resolve(performance.now() - start)
        port2.postMessage('painted')
      })
    })
    observer.observe(document, { subtree: true, childList: true, attributes: true })
  })
}

/** From the press until `sight` has been painted. */
export async function measurePress(pressed: Locator, sight: Sight): Promise<number> {
  const page = pressed.page()
  const { x, y, width, height } = (await pressed.boundingBox())!
  await page.evaluate(startStopwatch, sight)
  // A click on the locator would spend the page's time on checks of its own.
  await page.mouse.click(x + width / 2, y + height / 2)
  return page.evaluate(() => stopwatch)
}

/** Swipes along a line, and tells how long after its end each of the sights was painted. */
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

/** Loads the page anew, and tells how long it took to paint what is waited for. */
export type Load = () => Promise<number>

export async function measureLoads(page: Page, sight: Sight): Promise<Load> {
  const address = page.url()
  await page.addInitScript(startStopwatch, sight)
  return async () => {
    await page.goto(address)
    return page.evaluate(() => stopwatch)
  }
}

/** Gives the page the processor of a cheap phone. */
export async function slowDown(page: Page): Promise<void> {
  const devTools = await page.context().newCDPSession(page)
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
}
