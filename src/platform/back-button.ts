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

/** `begin` is for the first screen, `follow` for every change of the screens. */
export function handleBackButton({ listAddresses, goBack, open }: Screens) {
  /** A move of our own is on its way; the browser tells when it is done. */
  let isMoving = false
  const countBehind = () => listAddresses().length - 1

  function move(steps: number): void {
    isMoving = true
    history.go(steps)
  }

  function follow(): void {
    if (isMoving) return
    const addresses = listAddresses()
    if (getStep() > addresses.length) {
      move(addresses.length - getStep())
      return
    }
    // Browsers pass over steps that were made before anybody touched the page.
    for (const address of navigator.userActivation.hasBeenActive ? addresses.slice(getStep()) : [])
      history.pushState({ step: getStep() + 1 }, '', address)
    const address = addresses.at(-1)
    if (address && address !== location.pathname) history.replaceState(history.state, '', address)
  }

  function leadBack(): void {
    let behind = countBehind()
    while (getStep() <= behind) {
      goBack()
      // A screen may hold on to what is not saved yet.
      if (countBehind() === behind) {
        move(behind + 1 - getStep())
        return
      }
      behind = countBehind()
    }
  }

  window.addEventListener('popstate', () => {
    // The address itself was changed (fragment.ts).
    if (history.state === null) history.replaceState({ step: countBehind() + 1 }, '')
    if (isMoving) {
      isMoving = false
      follow()
    } else if (getStep() > countBehind()) {
      if (getStep() > countBehind() + 1 && !isCovered()) open(location.pathname)
      // The screen is not among the others before this turn ends.
      setTimeout(follow)
    } else if (isCovered()) {
      // In this order: the key that closes it would make a step otherwise.
      move(countBehind() + 1 - getStep())
      closeCover()
    } else if (countBehind() === 0) {
      history.back()
    } else leadBack()
  })
  // A wide window shows the app as a column: a press beside it is one beside the dialog, too.
  document.documentElement.addEventListener('click', ({ target, currentTarget }) => {
    if (target === currentTarget && isCovered()) closeCover()
  })
  // What is held ends without a click.
  for (const type of ['click', 'touchend', 'keyup']) window.addEventListener(type, follow, true)
  if (history.state === null) history.replaceState({ step: 0 }, '')
  return { follow, begin: () => getStep() > 0 && follow() }
}
