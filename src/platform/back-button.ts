/**
 * The browser's back button does what a phone's does: it closes what lies over the screen, or else
 * leads back to the screen before. For that the browser's history holds one step more than the app
 * can go back, so that a press always leads to a step of ours.
 */
import type { Screens } from './back-button-types'
import { isFocusHeld } from './dialog-focus'

const getStep = (): number => history.state?.step ?? 0

const isCovered = (): boolean =>
  isFocusHeld() ||
  [...document.querySelectorAll('[aria-modal="true"]')].some(layer => layer.checkVisibility())

/** Whatever lies over a screen closes by this key. */
const closeCover = (): void => {
  for (const type of ['keydown', 'keyup'])
    document.body.dispatchEvent(new KeyboardEvent(type, { key: 'Escape', bubbles: true }))
}

/** Returns what to call when the screens have changed. */
export function handleBackButton({ countBehind, goBack }: Screens): () => void {
  /** A move of our own is on its way; the browser tells when it is done. */
  let isMoving = false

  function move(steps: number): void {
    isMoving = true
    history.go(steps)
  }

  function follow(): void {
    if (isMoving) return
    const wanted = countBehind() + 1
    if (getStep() > wanted) move(wanted - getStep())
    while (getStep() < wanted) history.pushState({ step: getStep() + 1 }, '')
  }

  window.addEventListener('popstate', () => {
    // The address itself was changed (fragment.ts).
    if (history.state === null) history.replaceState({ step: countBehind() + 1 }, '')
    if (isMoving) {
      isMoving = false
      follow()
    } else if (getStep() > countBehind()) {
      follow()
    } else if (isCovered()) {
      closeCover()
      move(1)
    } else if (countBehind() === 0) {
      history.back()
    } else {
      goBack()
      // A screen may hold on to what is not saved yet.
      if (getStep() <= countBehind()) move(1)
    }
  })
  // Browsers pass over steps that were made before anybody touched the page.
  window.addEventListener('click', follow, true)
  if (history.state === null) history.replaceState({ step: 0 }, '')
  else if (getStep() > 0) follow()
  return follow
}
