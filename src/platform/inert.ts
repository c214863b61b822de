import { catchFocus } from './lost-focus'

/** Keeps the Tab key out of views that are off screen. On phones, `aria-hidden` does that. */
export function setInert(view: unknown, isInert: boolean): void {
  if (!(view instanceof HTMLElement)) return
  const hadFocus = view.contains(document.activeElement)
  view.inert = isInert
  if (isInert && hadFocus) catchFocus()
}
