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
