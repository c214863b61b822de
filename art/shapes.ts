import { icons } from '@iconify-json/fluent-emoji-flat'

export interface Place {
  x?: number
  y?: number
  scale?: number
  rotate?: number
  /** Mirrored left to right. */
  flip?: boolean
  opacity?: number
}

/** Moves a drawing, after rotating and mirroring it around its own origin. */
export const placed = (
  drawing: string,
  { x = 0, y = 0, scale = 1, rotate = 0, flip = false, opacity = 1 }: Place,
): string =>
  `<g transform="translate(${x} ${y}) rotate(${rotate}) scale(${flip ? -scale : scale} ${scale})"${opacity < 1 ? ` opacity="${opacity}"` : ''}>${drawing}</g>`

/** An emoji with its centre at the given point. */
export const emoji = (
  name: string,
  x: number,
  y: number,
  size: number,
  place: Place = {},
): string => {
  const drawing = icons.icons[name]
  if (!drawing) throw new Error(`No drawing is called ${name}`)
  return placed(placed(drawing.body, { x: -16, y: -16 }), { ...place, x, y, scale: size / 32 })
}

/** Pseudo-random numbers that are the same in every build. */
export const seeded = (seed: number) => {
  let state = seed
  return (from = 0, to = 1): number => {
    state = (state * 1_103_515_245 + 12_345) % 2_147_483_648
    return from + (to - from) * (state / 2_147_483_648)
  }
}

/** Two decimals are enough for any drawing here. */
export const round = (value: number): number => Math.round(value * 100) / 100

export const greyed = (drawing: string): string =>
  `<filter id="grey"><feColorMatrix type="saturate" values="0"/></filter><g filter="url(#grey)">${drawing}</g>`
