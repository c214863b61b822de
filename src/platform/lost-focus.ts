import { onNextFrame } from './schedule'

/** Milliseconds between two looks, and how many there are: a screen may still be loading. */
const PAUSE = 100
const LOOKS = 30

/** What has had the focus, the latest last. */
const visited = new Set<HTMLElement>()
document.addEventListener('focusin', ({ target }) => {
  if (!(target instanceof HTMLElement)) return
  visited.delete(target)
  visited.add(target)
})

const isShown = (element: Element | null): boolean =>
  !!element && element !== document.body && element.checkVisibility()

/** A text field would open a phone's keyboard. */
const isQuiet = (element: HTMLElement): boolean =>
  !element.matches('input, textarea') || !matchMedia('(pointer: coarse)').matches

function findPlace(): HTMLElement | undefined {
  for (const element of visited) if (!element.isConnected) visited.delete(element)
  const before = [...visited].findLast(element => isShown(element) && isQuiet(element))
  if (before) return before
  const heading = [...document.querySelectorAll('h1')].findLast(
    element => element.textContent && isShown(element),
  )
  if (heading) heading.tabIndex = -1
  return heading
}

let timer: ReturnType<typeof setTimeout> | undefined

function look(looks: number): void {
  if (isShown(document.activeElement)) return
  const place = findPlace()
  if (place) place.focus({ preventScroll: true })
  else if (looks > 1) timer = setTimeout(look, PAUSE, looks - 1)
}

/**
 * What had the focus may have gone with its screen. It then returns to what was pressed last of all
 * that shows now; on a new screen nothing was, and its heading is read out.
 */
export function catchFocus(): void {
  clearTimeout(timer)
  onNextFrame(() => look(LOOKS))
}
