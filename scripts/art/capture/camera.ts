/**
 * Films with the page's clock stopped. Each screenshot advances the time by one frame, so the film
 * is smooth even on a slow machine.
 */
import type { CDPSession, Locator, Page } from '@playwright/test'
import type { Box, Size } from './frames'
import { showTouch } from './marks'
import { findBox } from './places'

export const FRAME_RATE = 25
const STEP = 1_000 / FRAME_RATE
const DISSOLVE = 280

export interface Reel {
  /** The part of the picture to fill. Its proportions decide how much of the screen is filmed. */
  opening: Size
  /** Pixels per point of the screenshots. */
  scale: number
  /** Keep only the last frame. */
  isStill: boolean
  develop(screenshot: Buffer): Promise<Buffer>
  add(pixels: Uint8Array): Promise<void>
}

/** CSS animations do not follow the page's clock. */
function advanceAnimations(step: number): void {
  for (const animation of document.getAnimations()) {
    const time = (animation.playState === 'paused' ? Number(animation.currentTime) : 0) + step
    if (time >= Number(animation.effect?.getComputedTiming().endTime)) animation.finish()
    else {
      animation.pause()
      animation.currentTime = time
    }
  }
}

/** Whether everything has loaded and all transitions have ended. */
function isAtRest(): boolean {
  // Lazy images outside the screen would never load.
  for (const image of document.images) image.loading = 'eager'
  return (
    document.fonts.status === 'loaded' &&
    [...document.images].every(image => image.complete) &&
    document
      .getAnimations()
      .every(
        ({ playState, effect }) =>
          playState !== 'running' || effect?.getTiming().iterations === Infinity,
      )
  )
}

export class Camera {
  private view?: Omit<Box, 'height'>
  private last?: Buffer

  constructor(
    private page: Page,
    private session: CDPSession,
    private reel: Reel,
  ) {}

  /** Chooses the part of the screen to film. Default: the full width, from the top. */
  aim({ x = 0, y = 0, width = this.page.viewportSize()!.width - x }: Partial<Box>): void {
    this.view = { x, y, width }
  }

  /** Films one shot, with a dissolve from the one before. Nothing is filmed between shots. */
  async film(action?: () => Promise<void>): Promise<void> {
    await this.settle()
    await this.page.clock.pauseAt((await this.page.evaluate(() => Date.now())) + 2_000)
    await this.dissolve()
    await action?.()
    if (this.reel.isStill) await this.reel.add(await this.take())
    await this.page.evaluate(() => {
      for (const animation of document.getAnimations()) animation.play()
    })
    await this.page.clock.resume()
  }

  /** Films while the app runs for this long. */
  async roll(duration: number): Promise<void> {
    for (let time = 0; time < duration; time += STEP) {
      await this.page.clock.runFor(STEP)
      await this.page.evaluate(advanceAnimations, STEP)
      if (!this.reel.isStill) await this.reel.add(await this.take())
    }
  }

  /** Repeats the last frame, without new screenshots. */
  async hold(duration: number): Promise<void> {
    if (this.last) for (let time = 0; time < duration; time += STEP) await this.reel.add(this.last)
  }

  /** Films the touch but not its result, which might have to load first. */
  async touch(target: Locator): Promise<void> {
    const { x, y, width, height } = await findBox(target)
    const middle = { x: x + width / 2, y: y + height / 2 }
    await showTouch(this.page, middle)
    await this.roll(160)
    await this.page.touchscreen.tap(middle.x, middle.y)
  }

  async tap(target: Locator, duration: number): Promise<void> {
    await this.touch(target)
    await this.roll(duration)
  }

  async type(field: Locator, text: string): Promise<void> {
    await field.focus()
    await this.page.keyboard.press('End')
    for (const letter of text) {
      await this.page.keyboard.insertText(letter)
      await this.roll(600 / text.length)
    }
  }

  private async settle(): Promise<void> {
    await this.page.waitForTimeout(1_000)
    await this.page.waitForFunction(isAtRest)
  }

  private async dissolve(): Promise<void> {
    if (this.reel.isStill) return
    const before = this.last
    const after = await this.take()
    if (!before) return
    for (let time = STEP; time <= DISSOLVE; time += STEP)
      await this.reel.add(
        Uint8Array.prototype.map.call(
          before,
          (value, index) => value + ((after[index]! - value) * time) / DISSOLVE,
        ),
      )
  }

  private async take(): Promise<Buffer> {
    const { opening } = this.reel
    const { x, y, width } = this.view ?? { x: 0, y: 0, width: this.page.viewportSize()!.width }
    const height = Math.round((width * opening.height) / opening.width)
    const { data } = await this.session.send('Page.captureScreenshot', {
      clip: { x, y, width, height, scale: this.reel.scale },
      optimizeForSpeed: true,
    })
    this.last = await this.reel.develop(Buffer.from(data, 'base64'))
    return this.last
  }
}
