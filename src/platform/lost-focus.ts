import './choice-keys'
import { onNextFrame } from './schedule'

/** Milliseconds between attempts, and their number. A new screen may still be loading. */
const PAUSE = 100
const LOOKS = 30

/** Elements that have had the focus, the latest last. */
const visited = new Set<HTMLElement>()

/** The ancestors of the last focused element, each with the child that precedes that element. */
let trail: { around: Element; before: Element | null }[] = []

/** Some browsers leave the focus on elements that have become inert. */
const isShown = (element: Element | null): boolean =>
  !!element && element !== document.body && element.checkVisibility() && !element.closest('[inert]')

/** Focusing a text field would open a phone's keyboard. */
const isQuiet = (element: HTMLElement): boolean =>
  !element.matches('input, textarea') || !matchMedia('(pointer: coarse)').matches

const canTake = (element: HTMLElement): boolean => isShown(element) && isQuiet(element)

/** The element that has moved into the gap, or else the last one in the same part of the screen. */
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

/** The selected tab, if the focus was lost by turning to another page. Tabs precede their pages. */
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
  // An unselected tab would lead away from the screen.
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
 * Finds a new place for the focus after its element has disappeared: next to that element, if the
 * rest of the screen is still there, or else on the last visible element that had the focus. On a
 * new screen, this is the heading, which is then read out.
 */
export function catchFocus(): void {
  clearTimeout(timer)
  onNextFrame(() => look(LOOKS))
}

/** Hidden and removed elements lose their size. */
const disappearance = new ResizeObserver(([{ target }]) => {
  if (!isShown(target)) catchFocus()
})

/**
 * Browsers remove the focus from a disabled button, even if it is only busy. So this enables the
 * button again. `aria-disabled` still marks it as disabled, and the kit ignores its presses.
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
  // The element may disappear before it ever had a size, like a row that is deleted in a dialog.
  catchFocus()
})

// A held key presses only once, and never the element that gets the focus next.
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
