/** Keeps the Tab key out of what is drawn beside the window. Phones look at `aria-hidden`. */
export function setInert(view: unknown, isInert: boolean): void {
  if (view instanceof HTMLElement) view.inert = isInert
}
