/*
 * Draws a plain list page in any size with the mascot in its lower right corner, and can wrap it
 * as a picture marked as not final. Gaps, rows and mascot are all fractions of the shorter side,
 * so the page looks alike in each format.
 */
import { type Face, figure } from './mascot-parts'
import { type Drawing, type Picture, picture } from './picture'
import { placed } from './shapes'

const themes = {
  light: { ground: '#EDFBF3', card: '#FFFFFF', faint: '#DDEBE3' },
  dark: { ground: '#1F2A25', card: '#2E3B35', faint: '#44534C' },
}

/** An empty page of the app with the mascot before it, which may look up and rise a little. */
export const emptyPage = (
  width: number,
  height: number,
  theme: keyof typeof themes,
  { face = 'calm', lift = 0 }: { face?: Face; lift?: number } = {},
): Drawing => {
  const { ground, card, faint } = themes[theme]
  const side = Math.min(width, height)
  const gap = side * 0.07
  const row = side * 0.17
  // As many whole rows as fit with a gap around them. At 300 × 600 the gap is 21 and the row 51,
  // which gives 8 rows and a `top` of 22.5, with the same space left below.
  const rows = Math.floor((height - gap) / (row + gap))
  const top = (height - rows * (row + gap) + gap) / 2
  const drawRow = (_: unknown, index: number) => {
    const middle = top + index * (row + gap) + row / 2
    // Even rows, the first included, get the green dot and the shorter text.
    const isDone = index % 2 === 0
    const text = (width - 2 * gap) * (isDone ? 0.36 : 0.5)
    return `<rect x="${gap}" y="${middle - row / 2}" width="${width - 2 * gap}" height="${row}" rx="${row * 0.3}" fill="${card}"/>
      <circle cx="${gap + row * 0.55}" cy="${middle}" r="${row * 0.26}" fill="${isDone ? '#18CD72' : faint}"/>
      <rect x="${gap + row * 1.1}" y="${middle - row * 0.1}" width="${text}" height="${row * 0.2}" rx="${row * 0.1}" fill="${faint}"/>`
  }
  // The mascot shrinks with the page, but `lift` is taken off in page units and is not scaled.
  const scale = side * 0.002
  return {
    viewBox: `0 0 ${width} ${height}`,
    body: `<rect width="${width}" height="${height}" fill="${ground}"/>
      ${Array.from({ length: rows }, drawRow).join('')}
      ${placed(figure(face), { x: width - 215 * scale, y: height - 210 * scale - lift, scale })}`,
  }
}

/** For a picture that shows the app's own screens and is captured from them later. */
export const toCome = (
  width: number,
  height: number,
  theme: keyof typeof themes = 'light',
): Picture => ({ ...picture(width, height, emptyPage(width, height, theme), 2), final: false })
