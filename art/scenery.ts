// Parts for the scenes on the Discover cards, which are 375 wide and 332 high. A page's header
// shows only the band from 40 to 290, with its title at the lower left, so the mascot's face must
// be to the right of 230.
import { type Arm, type Face, figure } from './mascot-parts'
import { type Picture, picture } from './picture'
import { type Place, placed, round, seeded } from './shapes'

export const WHITE = '#FFFFFF'

/** Layers from back to front. */
export const scene = (...layers: string[]): Picture =>
  picture(375, 332, { viewBox: '0 0 375 332', body: layers.join('') }, 2)

export const box = (
  x: number,
  y: number,
  width: number,
  height: number,
  color: string,
  radius = 0,
) => `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${color}"/>`

export const oval = (x: number, y: number, across: number, high: number, color: string) =>
  `<ellipse cx="${x}" cy="${y}" rx="${across}" ry="${high}" fill="${color}"/>`

export const dot = (x: number, y: number, radius: number, color: string) =>
  oval(x, y, radius, radius, color)

export const ring = (
  x: number,
  y: number,
  across: number,
  high: number,
  color: string,
  width: number,
) =>
  `<ellipse cx="${x}" cy="${y}" rx="${across}" ry="${high}" fill="none" stroke="${color}" stroke-width="${width}"/>`

export const shape = (path: string, color: string) => `<path d="${path}" fill="${color}"/>`

export const line = (path: string, color: string, width: number) =>
  `<path d="${path}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`

export const faint = (opacity: number, ...layers: string[]) => placed(layers.join(''), { opacity })

export const group = (place: Place, ...layers: string[]) => placed(layers.join(''), place)

/** Mirrors layers. `x` is the scene's width, or more to move them to the right. */
export const mirrored = (x: number, ...layers: string[]) => group({ x, flip: true }, ...layers)

export const repeat = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => draw(index)).join('')

/** Fills the scene: one colour, or several that blend from top to bottom. */
export const ground = (...colors: string[]) =>
  `<linearGradient id="ground" x2="0" y2="1">${colors
    .map(
      (color, index) =>
        `<stop offset="${index / (colors.length - 1 || 1)}" stop-color="${color}"/>`,
    )
    .join('')}</linearGradient>${box(0, 0, 375, 332, 'url(#ground)')}`

export const shadow = (x: number, y: number, across: number) =>
  faint(0.14, oval(x, y, across, across / 6, '#000000'))

export const cloud = (x: number, y: number, scale: number, color = WHITE) =>
  group(
    { x, y, scale },
    box(-42, -4, 84, 22, color, 11),
    dot(-13, -4, 18, color),
    dot(14, 0, 14, color),
  )

export const sparkle = (x: number, y: number, size: number, color = WHITE) =>
  group(
    { x, y, scale: size / 10 },
    shape('M0 -10Q1 -1 10 0Q1 1 0 10Q-1 1 -10 0Q-1 -1 0 -10Z', color),
  )

export const heart = (x: number, y: number, size: number, color: string, rotate = 0) =>
  group(
    { x, y, scale: size / 10, rotate },
    shape('M0 9C-16 -1 -8 -14 0 -5C8 -14 16 -1 0 9Z', color),
  )

export const bubble = (x: number, y: number, radius: number) =>
  faint(0.45, dot(x, y, radius, WHITE)) +
  ring(x, y, radius, radius, WHITE, 2) +
  dot(x - radius * 0.35, y - radius * 0.35, radius * 0.2, WHITE)

export const fir = (x: number, y: number, scale: number, color: string) =>
  group({ x, y, scale }, shape('M0 -70L20 -36H11L27 -8H4V0H-4V-8H-27L-11 -36H-20Z', color))

export const rays = (x: number, y: number, count: number, color: string) =>
  repeat(count, index =>
    group(
      { x, y, rotate: (360 / count) * index },
      shape(`M0 0L500 ${-700 / count}V${700 / count}Z`, color),
    ),
  )

export function stars(count: number, lowest: number, seed: number) {
  const random = seeded(seed)
  return repeat(count, index => {
    const [x, y] = [round(random(8, 367)), round(random(8, lowest))]
    return index % 4 ? dot(x, y, 1.5, '#FFF6D8') : sparkle(x, y, 6, '#FFF6D8')
  })
}

interface Acting extends Pick<Place, 'rotate' | 'flip'> {
  /** In the mascot's coordinates: `held` is behind its hands, `worn` in front of everything. */
  held?: string
  worn?: string
}

/** The mascot, standing on the given point. */
export const mascot = (
  [x, y, scale]: [number, number, number],
  face: Face,
  [left, right]: [Arm, Arm],
  { held, worn = '', ...place }: Acting = {},
) =>
  group(
    { x, y, scale, ...place },
    group({ x: -100, y: -190 }, figure(face, left, right, held), worn),
  )
