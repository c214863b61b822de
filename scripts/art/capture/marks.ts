/** Marks drawn over the app to show where to touch. */
import type { Locator, Page } from '@playwright/test'
import { emoji } from '#art/shapes'
import type { Box } from './frames'
import { findBox } from './places'

/**
 * The position is fixed, so the box is in coordinates of the viewport, as findBox returns them,
 * and a mark does not follow when the app scrolls or moves. Without pointer-events: none, the mark
 * would catch the clicks meant for the app below it. The border counts as part of the given size.
 * The result is a handle because an element cannot be serialised, and showTouch still needs it.
 * Marks are not removed here.
 */
const draw = (page: Page, { x, y, width, height }: Box, style: string, content = '') =>
  page.evaluateHandle(
    ([cssText, innerHTML]) => {
      const mark = Object.assign(document.createElement('div'), { innerHTML })
      mark.style.cssText = cssText!
      return document.documentElement.appendChild(mark)
    },
    [
      `position: fixed; z-index: 9999; pointer-events: none; box-sizing: border-box;
      left: ${x}px; top: ${y}px; width: ${width}px; height: ${height}px; ${style}`,
      content,
    ],
  )

/**
 * Centres a circle of 48 points on the touch, so a touch at 100, 200 gives a box at 76, 176. The
 * animation is paused at its start, where the opacity is 0, so the drop stays invisible until
 * something moves the animation's time forward.
 */
export async function showTouch(page: Page, { x, y }: Pick<Box, 'x' | 'y'>): Promise<void> {
  const box = { x: x - 24, y: y - 24, width: 48, height: 48 }
  const drop = await draw(page, box, 'border-radius: 50%; background: #18CD72; opacity: 0')
  await drop.evaluate(element => {
    element.animate({ opacity: [0, 0.4, 0], scale: [0.5, 0.9, 1.2] }, 360).pause()
  })
}

/**
 * Puts the hand over the lower part of the target, shifted left by 42% of its own size from the
 * middle. For a target of 40 by 40 at 100, 200 and the default size, the hand's box starts at
 * about 101.5, 229.6.
 */
export async function pointAt(target: Locator, size = 44): Promise<void> {
  const { x, y, width, height } = await findBox(target)
  const hand = `<svg viewBox="0 0 32 32">${emoji('backhand-index-pointing-up', 16, 16, 32)}</svg>`
  const box = { x: x + width / 2 - size * 0.42, y: y + height * 0.74, width: size, height: size }
  await draw(target.page(), box, 'filter: drop-shadow(0 2px 3px #0004)', hand)
}

/**
 * The ring is larger than the target by 1 point at each side and 4 above and below: a target of
 * 100 by 40 at 10, 20 gets a box of 102 by 48 at 9, 16. Call it once the target has stopped
 * moving, because the box is measured once.
 */
export async function encircle(target: Locator): Promise<void> {
  const { x, y, width, height } = await findBox(target)
  const box = { x: x - 1, y: y - 4, width: width + 2, height: height + 8 }
  await draw(
    target.page(),
    box,
    'border: 2px solid #18CD72; border-radius: 12px; background: #18CD721F',
  )
}
