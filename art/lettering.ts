// Converts text to shapes, so that pictures look the same on machines without the app's font.
import { readFileSync } from 'node:fs'
import { type PathCommand, parse } from 'opentype.js'
import { round } from './shapes'

const file = 'node_modules/@expo-google-fonts/dm-sans/800ExtraBold/DMSans_800ExtraBold.ttf'
const font = parse(new Uint8Array(readFileSync(file)).buffer)

const outline = (commands: PathCommand[]): string =>
  commands
    .map(({ type, ...points }) => type + Object.values<number>(points).map(round).join(' '))
    .join('')

/** Text with its centre at x and its baseline at y. */
export const lettering = (text: string, x: number, y: number, size: number, color: string) => {
  const scale = size / font.unitsPerEm
  let width = 0
  const letters = [...text].map((letter, index) => {
    const glyph = font.charToGlyph(letter)
    const before = text[index - 1]
    if (before) width += font.getKerningValue(font.charToGlyph(before), glyph) * scale
    const left = width
    width += (glyph.advanceWidth ?? 0) * scale
    return { glyph, left }
  })
  const path = letters
    .map(({ glyph, left }) => outline(glyph.getPath(x - width / 2 + left, y, size).commands))
    .join('')
  return `<path d="${path}" fill="${color}"/>`
}
