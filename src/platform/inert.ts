import { catchFocus } from './lost-focus'

/** Keeps the Tab key out of what is drawn beside the window. Phones look at `aria-hidden`. */
export function setInert(view: unknown, isInert: boolean): void {
  if (!(view instanceof HTMLElement)) return
  const hadFocus = view.contains(document.activeElement)
  view.inert = isInert
  if (isInert && hadFocus) catchFocus()
}
