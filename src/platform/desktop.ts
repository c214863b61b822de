/** What mouse, keyboard and a quick finger may expect of a browser's page. */
import { isTyping } from './window'

const axes = {
  x: { overflow: 'overflowX', size: 'clientWidth', contents: 'scrollWidth' },
  y: { overflow: 'overflowY', size: 'clientHeight', contents: 'scrollHeight' },
} as const

/** The nearest part around a place with more in it than it shows. */
function findScroller(place: Element | null, axis: 'x' | 'y'): Element | null {
  const { overflow, size, contents } = axes[axis]
  const isScroller = (part: Element) =>
    part[contents] > part[size] + 1 && /auto|scroll/.test(getComputedStyle(part)[overflow])
  let part = place
  while (part && !isScroller(part)) part = part.parentElement
  return part
}

const findPage = (y = window.innerHeight / 2) =>
  findScroller(document.elementFromPoint(window.innerWidth / 2, y), 'y')

/** The grey beside the column belongs to the document, not to the app. */
function scrollFromBeside({ target, deltaY, clientY }: WheelEvent): void {
  if (target === document.documentElement) findPage(clientY)?.scrollBy({ top: deltaY })
}

const pageKeys = ['PageDown', 'PageUp', 'Home', 'End']
/** What has the focus may want these for itself. */
const sharedKeys = ['ArrowDown', 'ArrowUp', ' ']

/** Keys scroll what has the focus. That is nothing on a new page, or the tab that has opened it. */
function focusPage({ key, defaultPrevented }: KeyboardEvent): void {
  const { activeElement, body } = document
  const isUnfocused = activeElement === body
  const isOutside = isUnfocused || !(isTyping() || findScroller(activeElement, 'y'))
  const isMeant = pageKeys.includes(key) || (isUnfocused && sharedKeys.includes(key))
  const page = isMeant && isOutside && !defaultPrevented && findPage()
  if (!(page instanceof HTMLElement)) return
  page.tabIndex = -1
  page.style.outline = 'none'
  page.focus({ preventScroll: true })
}

/** A hand that clicks moves the mouse by less. */
const SLOP = 6

/** Rows that run off the side follow a mouse as they follow a finger. */
function watchRows(): void {
  let row: Element | null = null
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
      const held = pointerType === 'mouse' && button === 0 ? (target as Element) : null
      row = held?.closest('input, textarea') ? null : findScroller(held, 'x')
      // Pages turn as wholes, and have their own way to hear of a drag.
      if (row && getComputedStyle(row).scrollSnapType !== 'none') row = null
      if (row) start = row.scrollLeft + clientX
    },
    true,
  )
  listen('pointermove', event => {
    if (event.buttons === 0) row = null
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

/**
 * What has a `touch-action` follows swipes itself. Chromium runs on after those all the same, though
 * it scrolls nothing, and for up to a second the next tap only stops that. So it must not see them.
 */
function hideSwipes(): void {
  let start = { clientX: 0, clientY: 0 }
  let isOwn = false
  const hide = (event: TouchEvent) => {
    const [{ clientX, clientY }] = event.touches
    const isSideways = Math.abs(clientX - start.clientX) > Math.abs(clientY - start.clientY)
    const isFollowed =
      isSideways || (event.currentTarget as HTMLElement).style.touchAction === 'none'
    if (isOwn && isFollowed && event.cancelable) event.preventDefault()
  }
  window.addEventListener(
    'pointerdown',
    event => {
      const place = event.target as Element
      const area = place.closest<HTMLElement>('[style*="touch-action"]')
      const scrollers = [findScroller(place, 'x'), findScroller(place, 'y')]
      start = event
      isOwn = !place.closest('input, textarea') && !scrollers.some(part => area?.contains(part))
      area?.addEventListener('touchmove', hide, { passive: false })
    },
    true,
  )
}

/**
 * React Native takes the focus from a field at its Enter, to put the screen's keyboard away. Without
 * one nothing would have it then.
 */
function keepFieldsFocused(): void {
  const { blur } = HTMLInputElement.prototype
  HTMLInputElement.prototype.blur = function () {
    if (matchMedia('(pointer: coarse)').matches) blur.call(this)
  }
}

/**
 * WebKit hides a focus that a script has set after a click, though it may follow the arrow keys. The
 * page's own ring (public/index.html) shows whatever has the focus while keys are in use: a person's,
 * not those by which the app closes something itself.
 */
function noteKeys(): void {
  const { dataset } = document.documentElement
  const note = ({ isTrusted }: KeyboardEvent) => {
    if (isTrusted) dataset.input = 'keys'
  }
  window.addEventListener('keydown', note, true)
  window.addEventListener('pointerdown', () => delete dataset.input, true)
}

/** Comes before anything is drawn: the first to listen decides. */
export function serveMouseAndKeys(): void {
  window.addEventListener('wheel', scrollFromBeside, { passive: true })
  window.addEventListener('keydown', focusPage)
  noteKeys()
  watchRows()
  hideSwipes()
  keepFieldsFocused()
  // React Native knows presses by the main button only, and would complain about the end of others.
  window.addEventListener(
    'mouseup',
    event => event.button && event.stopImmediatePropagation(),
    true,
  )
}
