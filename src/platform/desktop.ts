/** What a mouse and a keyboard may expect of a page that is built for fingers. */
import { isTyping } from './window'

/** The nearest part around a place that can be moved along an axis, by `delta` if that is given. */
function findScroller(place: Element | null, axis: 'x' | 'y', delta = 0): HTMLElement | undefined {
  for (let part = place; part instanceof Element; part = part.parentElement) {
    if (!(part instanceof HTMLElement)) continue
    const { overflowX, overflowY } = getComputedStyle(part)
    const [overflow, position, room] =
      axis === 'x'
        ? [overflowX, part.scrollLeft, part.scrollWidth - part.clientWidth]
        : [overflowY, part.scrollTop, part.scrollHeight - part.clientHeight]
    const hasRoom = delta < 0 ? position > 0 : position < room - 1 || (!delta && room > 1)
    if (/auto|scroll/.test(overflow) && hasRoom) return part
  }
}

const elementInColumn = (y = window.innerHeight / 2) =>
  document.elementFromPoint(window.innerWidth / 2, y)

/** The grey beside the column belongs to the page, not to the app. */
function scrollFromBeside({ target, deltaY, clientY }: WheelEvent): void {
  if (target === document.documentElement)
    findScroller(elementInColumn(clientY), 'y', deltaY)?.scrollBy({ top: deltaY })
}

const scrollKeys = ['PageDown', 'PageUp', 'Home', 'End', 'ArrowDown', 'ArrowUp', ' ']

/** A page that was just opened has no focus yet: the browser scrolls what has it. */
function focusForScroll({ key }: KeyboardEvent): void {
  if (!scrollKeys.includes(key) || isTyping()) return
  const page = findScroller(elementInColumn(), 'y')
  if (!page || document.activeElement !== document.body) return
  page.tabIndex = -1
  page.style.outline = 'none'
  page.focus({ preventScroll: true })
}

/** A hand that clicks moves the mouse by less. */
const SLOP = 6

/** Rows that run off the side follow a mouse as they follow a finger. */
function watchRows(): void {
  let row: HTMLElement | undefined
  let start = 0
  let isDrag = false
  const listen = <Type extends 'pointermove' | 'mousemove' | 'click' | 'dragstart'>(
    type: Type,
    listener: (event: WindowEventMap[Type]) => void,
  ) => window.addEventListener(type, listener, true)

  window.addEventListener(
    'pointerdown',
    ({ target, pointerType, button, clientX }) => {
      isDrag = false
      row =
        pointerType === 'mouse' && button === 0 ? findScroller(target as Element, 'x') : undefined
      if (row) start = row.scrollLeft + clientX
    },
    true,
  )
  listen('pointermove', event => {
    if (event.buttons === 0) row = undefined
    if (!row) return
    const left = start - event.clientX
    if (Math.abs(left - row.scrollLeft) > SLOP) isDrag = true
    if (isDrag) row.scrollLeft = left
    // Or the pages around the row would turn as well.
    event.stopImmediatePropagation()
  })
  listen('mousemove', event => row && event.stopImmediatePropagation())
  listen('dragstart', event => row && event.preventDefault())
  listen('click', event => {
    if (isDrag && event.detail > 0) event.stopImmediatePropagation()
  })
}

/** Comes before anything is drawn: the first to listen decides. */
export function serveMouseAndKeys(): void {
  window.addEventListener('wheel', scrollFromBeside, { passive: true })
  window.addEventListener('keydown', focusForScroll)
  watchRows()
  // React Native knows presses by the main button only, and would complain about the end of others.
  window.addEventListener(
    'mouseup',
    event => event.button && event.stopImmediatePropagation(),
    true,
  )
}
