/** Work that must not disturb a touch, a transition or the current frame. */
const LONGEST_WAIT = 1_000

/** Runs once the interactions and animations under way have finished. */
export function afterInteractions(work: () => void): void {
  if (typeof requestIdleCallback === 'undefined') setTimeout(work, 0)
  else requestIdleCallback(() => work(), { timeout: LONGEST_WAIT })
}

export function onNextFrame(work: () => void): void {
  if (typeof requestAnimationFrame === 'undefined') setTimeout(work, 0)
  else requestAnimationFrame(() => work())
}

const LONGEST_FRAME = 150
/** A frame is on the screen some time after it was drawn. */
const MOMENT = 50

/**
 * Resolves when what has just changed can be seen, or with 0 once its frame is drawn; a hidden app
 * draws no frames and goes on.
 */
export const painted = (moment = MOMENT): Promise<void> =>
  new Promise(resolve => {
    setTimeout(resolve, LONGEST_FRAME)
    onNextFrame(() => setTimeout(resolve, moment))
  })
