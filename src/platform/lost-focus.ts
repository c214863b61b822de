import './choice-keys'
import { onNextFrame } from './schedule'

/** Milliseconds between two looks, and how many there are: a screen may still be loading. */
const PAUSE = 100
const LOOKS = 30

/** What has had the focus, the latest last. */
const visited = new Set<HTMLElement>()

/** All that the latest lies in, from the inside out, each with what stands before that part of it. */
let trail: { around: Element; before: Element | null }[] = []

/** Not every browser takes the focus from what has become inert. */
const isShown = (element: Element | null): boolean =>
  !!element && element !== document.body && element.checkVisibility() && !element.closest('[inert]')

/** A text field would open a phone's keyboard. */
const isQuiet = (element: HTMLElement): boolean =>
  !element.matches('input, textarea') || !matchMedia('(pointer: coarse)').matches

const canTake = (element: HTMLElement): boolean => isShown(element) && isQuiet(element)

/** In the same part of the screen: what has moved up into the gap, or else the last before it. */
function findNeighbour(heading: Element): HTMLElement | undefined {
  for (const { around, before } of trail) {
    if (!isShown(around)) continue
    if (around.contains(heading)) return
    const stops = [...around.querySelectorAll<HTMLElement>('[tabindex="0"], input, textarea')]
    const free = stops.filter(canTake)
    const isBehind = (stop: Element) =>
      !before || before.compareDocumentPosition(stop) === Node.DOCUMENT_POSITION_FOLLOWING
    const place = free.find(isBehind) ?? free.at(-1)
    if (place) return place
  }
}

/** Of the page that has been turned to from within another. Their tabs stand before them. */
function findTab(): HTMLElement | undefined {
  const tabs = trail.find(({ before }) => before?.role === 'tablist')?.before
  const tab = tabs?.querySelector<HTMLElement>('[aria-selected=true]')
  if (tab && canTake(tab) && [...visited].at(-1)?.closest('[inert]')) return tab
}

function findPlace(): HTMLElement | undefined {
  for (const element of visited) if (!element.isConnected) visited.delete(element)
  const heading = [...document.querySelectorAll('h1')].findLast(
    element => element.textContent && isShown(element),
  )
  const place = findTab() ?? (heading && findNeighbour(heading))
  if (place) return place
  const last = [...visited].findLast(canTake)
  // A tab that has been left leads away from the screen.
  if (last && last.ariaSelected !== 'false') return last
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
 * Finds a place for a focus that has gone with what had it: beside that, if the rest of the screen
 * still stands. Otherwise it returns to what was pressed last of all that shows now; on a new screen
 * nothing was, and its heading is read out.
 */
export function catchFocus(): void {
  clearTimeout(timer)
  onNextFrame(() => look(LOOKS))
}

/** What is hidden or removed loses its size. */
const disappearance = new ResizeObserver(() => {
  if (!isShown(document.activeElement)) catchFocus()
})

/**
 * A browser takes the focus from a disabled button, which may only be busy, or an arrow at its end.
 * That it is disabled, `aria-disabled` goes on saying, and the kit lets nobody press it.
 */
const disabling = new MutationObserver(changes => {
  const button = changes.at(-1)?.target
  if (!(button instanceof HTMLButtonElement) || !button.disabled) return
  button.disabled = false
  if (!isShown(document.activeElement)) button.focus({ preventScroll: true })
})

document.addEventListener('focusin', ({ target }) => {
  if (!(target instanceof HTMLElement)) return
  visited.delete(target)
  visited.add(target)
  trail = []
  for (let part: Element = target; part.parentElement; part = part.parentElement)
    trail.push({ around: part.parentElement, before: part.previousElementSibling })
  disappearance.disconnect()
  disappearance.observe(target)
  disabling.disconnect()
  disabling.observe(target, { attributeFilter: ['disabled'] })
  // It may go before it ever had a size, as a row that is deleted in a dialog does.
  catchFocus()
})

// A held key presses once, and not what has the focus next.
document.addEventListener(
  'keydown',
  event => {
    const isPress = event.key === 'Enter' || event.key === ' '
    if (!event.repeat || !isPress || (event.target as Element).matches('input, textarea')) return
    event.preventDefault()
    event.stopPropagation()
  },
  true,
)
