/** Schedules work so that it does not disturb a touch, a transition or the current frame. */
const LONGEST_WAIT = 1_000

/** Runs after the current interactions and animations. */
export function afterInteractions(work: () => void): void {
  if (typeof requestIdleCallback === 'undefined') setTimeout(work, 0)
  else requestIdleCallback(() => work(), { timeout: LONGEST_WAIT })
}

export function onNextFrame(work: () => void): void {
  if (typeof requestAnimationFrame === 'undefined') setTimeout(work, 0)
  else requestAnimationFrame(() => work())
}

const LONGEST_FRAME = 150
/** Milliseconds until a rendered frame is visible on the screen. */
const MOMENT = 50

/**
 * Resolves when the latest changes are visible or, with 0, when their frame is rendered. A hidden
 * app renders no frames, so there it resolves after a timeout.
 */
export const painted = (moment = MOMENT): Promise<void> =>
  new Promise(resolve => {
    setTimeout(resolve, LONGEST_FRAME)
    onNextFrame(() => setTimeout(resolve, moment))
  })
