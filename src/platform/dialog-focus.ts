/** The open dialogs; the last lies on top. */
const dialogs: HTMLElement[] = []

/**
 * Keeps the keyboard within an open dialog: Tab stays inside, Escape asks it to close, and at the
 * end the focus goes back to where it was. Phones do this by themselves.
 */
export function holdFocus(dialog: unknown, onEscape: () => void): () => void {
  if (!(dialog instanceof HTMLElement)) return () => {}
  const before = document.activeElement
  // A text field in it may have taken the focus already.
  if (!dialog.contains(before)) dialog.focus({ preventScroll: true })
  dialogs.push(dialog)

  const onKeyDown = (event: KeyboardEvent) => {
    // A bottom sheet above keeps the keyboard to itself.
    const isInOther = document.activeElement?.closest('[aria-modal]')?.contains(dialog) === false
    if (dialogs.at(-1) !== dialog || (isInOther && !dialog.contains(document.activeElement))) return
    if (event.key === 'Escape') onEscape()
    if (event.key !== 'Tab') return
    const stops = [...dialog.querySelectorAll<HTMLElement>('input, textarea, [tabindex="0"]')]
    const edge = event.shiftKey ? stops.at(0) : stops.at(-1)
    const isInside = dialog.contains(document.activeElement)
    if (isInside && document.activeElement !== edge && document.activeElement !== dialog) return
    event.preventDefault()
    ;(event.shiftKey ? stops.at(-1) : stops.at(0))?.focus()
  }
  document.addEventListener('keydown', onKeyDown)
  return () => {
    document.removeEventListener('keydown', onKeyDown)
    dialogs.splice(dialogs.indexOf(dialog), 1)
    // What follows the dialog may have taken the focus already.
    const isFree =
      document.activeElement === document.body || dialog.contains(document.activeElement)
    if (isFree && before instanceof HTMLElement) before.focus({ preventScroll: true })
  }
}
