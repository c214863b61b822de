/** In pixels. A click moves the mouse by less. */
const SLOP = 12

/**
 * Browsers end a mouse drag with a click if the view has moved along with the pointer. This drops
 * that click and reports how far to the right the drag went. Returns an unsubscribe function.
 */
export function watchMouseDrags(view: unknown, onDragEnd?: (distance: number) => void): () => void {
  if (!(view instanceof HTMLElement)) return () => {}
  const listening = new AbortController()
  const options = { capture: true, signal: listening.signal }
  let start: PointerEvent | undefined
  let isDrag = false

  const begin = (event: PointerEvent) => {
    start = event.pointerType === 'mouse' && event.button === 0 ? event : undefined
    isDrag = false
  }
  const move = ({ clientX, clientY }: PointerEvent) => {
    if (start && Math.hypot(clientX - start.clientX, clientY - start.clientY) > SLOP) isDrag = true
  }
  const end = ({ clientX }: PointerEvent) => {
    if (start && isDrag) onDragEnd?.(clientX - start.clientX)
    start = undefined
  }
  const dropClick = (event: MouseEvent) => {
    // Clicks by keyboard have a `detail` of 0.
    if (isDrag && event.detail > 0) event.stopPropagation()
  }
  view.addEventListener('pointerdown', begin, options)
  view.addEventListener('click', dropClick, options)
  window.addEventListener('pointermove', move, options)
  window.addEventListener('pointerup', end, options)
  return () => listening.abort()
}
