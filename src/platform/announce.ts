/** Milliseconds. Whoever reads on would find the text at the end of the page. */
const SAID = 3_000

/** It stands before it speaks: some screen readers miss what comes together with its region. */
const region = document.body.appendChild(document.createElement('div'))
region.ariaLive = 'assertive'
region.style.cssText = 'position:fixed;top:0;width:1px;height:1px;overflow:hidden;opacity:0'

let clearing: ReturnType<typeof setTimeout> | undefined

/** Has a screen reader say the text. React Native's own way does nothing in a browser. */
export function announce(text: string): void {
  region.textContent = text
  clearTimeout(clearing)
  clearing = setTimeout(() => region.replaceChildren(), SAID)
}
