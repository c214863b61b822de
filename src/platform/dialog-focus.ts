import type { FocusOptions } from './dialog-focus-types'

/** The open dialogs; the last lies on top. */
const dialogs: HTMLElement[] = []

let isTouched = false
let focusWhenLifted: (() => void) | undefined

function noteTouch(event: TouchEvent): void {
  isTouched = event.touches.length > 0
  // What a finger holds can vanish, and its end is then not heard of.
  if (event.type === 'touchstart') focusWhenLifted = undefined
  if (isTouched || !focusWhenLifted) return
  // The lifted finger is no tap.
  event.preventDefault()
  focusWhenLifted()
  focusWhenLifted = undefined
}
for (const type of ['touchstart', 'touchend', 'touchcancel'] as const)
  document.addEventListener(type, noteTouch, { passive: type === 'touchstart' })

/**
 * A long press opens a dialog while the finger is still down. If what it holds lost the focus then,
 * its press would end, and the rest of it count as another.
 */
function takeFocus(dialog: HTMLElement): void {
  const focus = () => dialog.focus({ preventScroll: true })
  if (isTouched) focusWhenLifted ??= focus
  else focus()
}

const isField = (element: unknown): boolean =>
  element instanceof HTMLElement && element.matches('input, textarea')

let pressed: EventTarget | null = null

// The second half of a double click takes no focus to what the first has opened, nor away from it.
document.addEventListener('mousedown', event => {
  const { target, detail } = event
  if (detail === 1) pressed = target
  else if (target !== pressed || (isField(document.activeElement) && !isField(target)))
    event.preventDefault()
})

/** A bottom sheet is not among them, and holds the keyboard by itself. */
function isInSheet(element: unknown): boolean {
  const layer = element instanceof Element && element.closest<HTMLElement>('[aria-modal]')
  return !!layer && !dialogs.includes(layer)
}

/** Whether something is open that Escape would close. */
export const isFocusHeld = (): boolean => dialogs.some(dialog => dialog.checkVisibility())

const arrowSteps: Record<string, Record<string, number>> = {
  menu: { ArrowDown: 1, ArrowUp: -1 },
  toolbar: { ArrowRight: 1, ArrowLeft: -1 },
}

const quietKeys = ['Tab', 'Escape', 'Shift', 'Control', 'Alt', 'Meta']

/** For a hint with nothing to press. What is typed then goes on in the field that gets the focus. */
export function onAnyKey(listener: () => void): () => void {
  const onKeyDown = (event: KeyboardEvent) => {
    if (quietKeys.includes(event.key)) return
    if (event.key === 'Enter' || event.key === ' ') event.preventDefault()
    listener()
  }
  document.addEventListener('keydown', onKeyDown)
  return () => document.removeEventListener('keydown', onKeyDown)
}

/**
 * Keeps the keyboard within an open dialog: Tab stays inside, Escape asks it to close, and at the
 * end the focus goes back to where it was.
 */
export function holdFocus(
  dialog: unknown,
  onEscape: () => void,
  { besideId = '', returnTo }: FocusOptions = {},
): () => void {
  if (!(dialog instanceof HTMLElement)) return () => {}
  const getParts = () => [document.getElementById(besideId) ?? [], dialog].flat()
  const hasFocus = () => getParts().some(part => part.contains(document.activeElement))
  let before = returnTo ?? document.activeElement
  // A text field in it may have taken the focus already.
  if (!hasFocus()) takeFocus(dialog)
  dialogs.push(dialog)

  const onKeyDown = (event: KeyboardEvent) => {
    if (dialogs.at(-1) !== dialog || isInSheet(document.activeElement)) return
    if (event.key === 'Escape') onEscape()
    const arrow = arrowSteps[dialog.role ?? '']?.[event.key]
    if (event.key !== 'Tab' && !arrow) return
    const stops = getParts()
      .flatMap(part => [...part.querySelectorAll<HTMLElement>('input, textarea, [tabindex="0"]')])
      .filter(stop => !stop.closest('[inert]'))
    const step = arrow || (event.shiftKey ? -1 : 1)
    const index = stops.indexOf(document.activeElement as HTMLElement)
    const isAtEdge = index === (step > 0 ? stops.length - 1 : 0)
    const isOutside = !hasFocus() || getParts().includes(document.activeElement as HTMLElement)
    // Within one part the browser knows the way.
    if (!arrow && !isAtEdge && !isOutside && getParts().length === 1) return
    event.preventDefault()
    stops.at(index < 0 ? Math.min(0, step) : (index + step) % stops.length)?.focus()
  }
  // The kit's text fields, which all have a direction, keep their keys from bubbling.
  const onFieldKeyDown = (event: KeyboardEvent) => {
    if ((event.target as Element).matches('textarea, input[dir]') && !event.isComposing)
      onKeyDown(event)
  }
  // A sheet that led here is still sliding out, and at its end hands the focus to its own opener.
  const takeOverFromSheet = ({ target }: FocusEvent) => {
    if (!(target instanceof HTMLElement) || target.closest('[aria-modal]')) return
    document.removeEventListener('focusin', takeOverFromSheet)
    before = target
    dialog.focus({ preventScroll: true })
  }
  if (isInSheet(before)) document.addEventListener('focusin', takeOverFromSheet)
  document.addEventListener('keydown', onKeyDown)
  document.addEventListener('keydown', onFieldKeyDown, true)
  return () => {
    document.removeEventListener('focusin', takeOverFromSheet)
    document.removeEventListener('keydown', onFieldKeyDown, true)
    document.removeEventListener('keydown', onKeyDown)
    dialogs.splice(dialogs.indexOf(dialog), 1)
    // What follows the dialog may have taken the focus already.
    const isFree =
      document.activeElement === document.body || dialog.contains(document.activeElement)
    if (!isFree) return
    // Where that has gone, the dialog beneath goes on, in its text field if it has one.
    const beneath = dialogs.at(-1)
    const next =
      before instanceof HTMLElement && before.isConnected && before !== document.body
        ? before
        : (beneath?.querySelector<HTMLElement>('input, textarea') ?? beneath)
    next?.focus({ preventScroll: true })
  }
}
