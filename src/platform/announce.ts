/** Milliseconds until the text is removed, so that nobody finds it at the end of the page. */
const SAID = 3_000

/** Created early: some screen readers miss a text that appears together with its region. */
const region = document.body.appendChild(document.createElement('div'))
region.ariaLive = 'assertive'
region.style.cssText = 'position:fixed;top:0;width:1px;height:1px;overflow:hidden;opacity:0'

let clearing: ReturnType<typeof setTimeout> | undefined

/** Makes screen readers say the text. React Native's own function does nothing in a browser. */
export function announce(text: string): void {
  region.textContent = text
  clearTimeout(clearing)
  clearing = setTimeout(() => region.replaceChildren(), SAID)
}
