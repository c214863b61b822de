/*
 * Turns a few colours and a hair style into a small portrait. The description is first filled into
 * an SVG template as text, which sharp then renders to a PNG that is returned inline as a data
 * URL. Nothing is cached here, so a caller that needs the same face twice should keep the result.
 */
import sharp from 'sharp'

export interface Face {
  background: string
  skin: string
  hair: string
  shirt: string
  style: 'short' | 'long' | 'bun' | 'curls' | 'cap'
  glasses?: boolean
}

/**
 * Each pair surrounds the head: the first part is painted before the face, the second after it. An
 * empty string means that nothing shows behind. The shapes carry no fill, because the enclosing
 * group sets the hair colour.
 */
const hairStyles: Record<Face['style'], [behind: string, above: string]> = {
  short: ['', '<path d="M34 58c-2-26 12-34 26-34s28 8 26 34c-6-14-14-18-26-18s-20 4-26 18z"/>'],
  long: [
    '<path d="M30 60c0-28 14-38 30-38s30 10 30 38v32H30z"/>',
    '<path d="M35 54c3-14 12-20 25-20s22 6 25 20c0-20-10-30-25-30s-25 10-25 30z"/>',
  ],
  bun: [
    '<circle cx="60" cy="19" r="11"/>',
    '<path d="M34 56c0-22 12-32 26-32s26 10 26 32c-8-12-16-16-26-16s-18 4-26 16z"/>',
  ],
  curls: [
    '<circle cx="38" cy="48" r="13"/><circle cx="82" cy="48" r="13"/>',
    '<circle cx="44" cy="33" r="11"/><circle cx="60" cy="28" r="12"/><circle cx="76" cy="33" r="11"/>',
  ],
  cap: [
    '',
    '<path d="M33 50c0-20 12-28 27-28s27 8 27 28z"/><rect x="56" y="45" width="42" height="7" rx="3"/>',
  ],
}

/**
 * The lenses share their centres with the eyes in draw. The bridge spans the gap between them,
 * from 50 + 7 = 57 to 70 - 7 = 63.
 */
const GLASSES = `<g fill="none" stroke="#333" stroke-width="2">
  <circle cx="50" cy="61" r="7"/><circle cx="70" cy="61" r="7"/><path d="M57 60h6"/></g>`

const draw = ({ background, skin, hair, shirt, style, glasses }: Face): string => {
  const [behind, above] = hairStyles[style]
  // SVG paints in document order, so moving a line changes what covers what.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="160" height="160" viewBox="0 0 120 120">
    <rect width="120" height="120" fill="${background}"/>
    <g fill="${hair}">${behind}</g>
    <path d="M22 120c0-22 16-30 38-30s38 8 38 30z" fill="${shirt}"/>
    <rect x="52" y="78" width="16" height="18" rx="8" fill="${skin}"/>
    <ellipse cx="60" cy="60" rx="25" ry="28" fill="${skin}"/>
    <g fill="${hair}">${above}</g>
    <g fill="#333"><circle cx="50" cy="61" r="3"/><circle cx="70" cy="61" r="3"/></g>
    <path d="M51 73q9 8 18 0" fill="none" stroke="#333" stroke-width="2.5" stroke-linecap="round"/>
    ${glasses ? GLASSES : ''}
  </svg>`
}

/** Returns a PNG as a data URL, because mobile devices do not show SVG in data URLs. */
export async function drawPortrait(face: Face): Promise<string> {
  const picture = await sharp(Buffer.from(draw(face)))
    .png({ palette: true })
    .toBuffer()
  return `data:image/png;base64,${picture.toString('base64')}`
}
