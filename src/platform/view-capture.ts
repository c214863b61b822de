import type { RefObject } from 'react'
import type { View } from 'react-native'

const overflows = (text: HTMLElement): boolean =>
  text.scrollHeight > text.clientHeight + 2 || text.scrollWidth > text.clientWidth

/** The canvas renderer draws no ellipses, so this writes them into truncated texts. */
function writeEllipses(copy: HTMLElement): void {
  for (const text of copy.querySelectorAll<HTMLElement>('*')) {
    const isCut = getComputedStyle(text).textOverflow === 'ellipsis' && overflows(text)
    if (!isCut || text.childElementCount > 0) continue
    const letters = Array.from(new Intl.Segmenter().segment(text.textContent), part => part.segment)
    while (letters.pop() && overflows(text)) text.textContent = `${letters.join('').trimEnd()}…`
  }
}

/** Captures a view, even one that is off screen, in the format that `share.ts` expects. */
export async function captureView(view: RefObject<View | null>): Promise<string> {
  // Imported on demand, since it is large and several screens use this.
  const { default: html2canvas } = await import('html2canvas')
  const canvas = await html2canvas(view.current as unknown as HTMLElement, {
    useCORS: true,
    logging: false,
    async onclone(page, copy) {
      await page.fonts.ready
      writeEllipses(copy)
    },
  })
  return canvas.toDataURL('image/jpeg', 1)
}
