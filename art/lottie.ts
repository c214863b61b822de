// Builders for Lottie animations, limited to what the players of all three platforms draw alike:
// shape layers without images, expressions or effects.

type Json = string | number | boolean | Json[] | { [key: string]: Json }
type Shape = { [key: string]: Json }
export type Point = [x: number, y: number]

type Moving<Value> = Value | Keyframe<Value>[]
export interface Keyframe<Value> {
  at: number
  to: Value
  /** The easing up to the next keyframe. */
  ease?: 'even' | 'soft' | 'out' | 'in'
  /** Curves the path, with the Bézier handles of this point and of the next. */
  bend?: [Point, Point]
}

const eases = {
  even: [0.333, 0.333, 0.667, 0.667],
  soft: [0.4, 0, 0.6, 1],
  out: [0.15, 0.6, 0.4, 1],
  in: [0.45, 0.05, 0.9, 0.75],
} as const

const isMoving = <Value>(value: Moving<Value>): value is Keyframe<Value>[] =>
  Array.isArray(value) && typeof value[0] === 'object' && value[0] !== null && 'at' in value[0]

const property = <Value extends Json>(value: Moving<Value>): Shape => {
  if (!isMoving(value)) return { a: 0, k: value }
  const keys = value.map(({ at, to, ease = 'soft', bend }, index): Shape => {
    const start = { t: at, s: Array.isArray(to) ? to : [to] }
    if (index === value.length - 1) return start
    const [ox, oy, ix, iy] = eases[ease]
    return {
      ...start,
      o: { x: ox, y: oy },
      i: { x: ix, y: iy },
      ...(bend && { to: bend[0], ti: bend[1] }),
    }
  })
  return { a: 1, k: keys }
}

const rgba = (hex: string): number[] => [
  ...[1, 3, 5].map(
    from => Math.round((Number.parseInt(hex.slice(from, from + 2), 16) / 255) * 1000) / 1000,
  ),
  1,
]

export interface Outline {
  points: Point[]
  /** The Bézier handles of each point, relative to it. Default: straight lines. */
  before?: Point[]
  after?: Point[]
  open?: boolean
}

const still = (points: Point[]): Point[] => points.map(() => [0, 0])
const vertices = ({ points, before, after, open }: Outline): Shape => ({
  v: points,
  i: before ?? still(points),
  o: after ?? still(points),
  c: !open,
})

export const path = (outline: Outline): Shape => ({ ty: 'sh', ks: { a: 0, k: vertices(outline) } })

/** An outline that morphs into another one with the same number of points. */
export const morph = (from: Outline, to: Outline, start: number, end: number): Shape => ({
  ty: 'sh',
  ks: property<Shape>([
    { at: start, to: vertices(from) },
    { at: end, to: vertices(to) },
  ]),
})

export const ellipse = (width: number, height = width): Shape => ({
  ty: 'el',
  p: { a: 0, k: [0, 0] },
  s: { a: 0, k: [width, height] },
})

export const box = (width: number, height: number, corner: number): Shape => ({
  ty: 'rc',
  p: { a: 0, k: [0, 0] },
  s: { a: 0, k: [width, height] },
  r: { a: 0, k: corner },
})

export const fill = (color: string): Shape => ({
  ty: 'fl',
  c: { a: 0, k: rgba(color) },
  o: { a: 0, k: 100 },
  r: 1,
})

export const stroke = (color: string, width: Moving<number>): Shape => ({
  ty: 'st',
  c: { a: 0, k: rgba(color) },
  o: { a: 0, k: 100 },
  w: property(width),
  lc: 2,
  lj: 2,
})

/** Shows only part of a line, between two percentages of its length. */
export const trim = (from: Moving<number>, to: Moving<number>): Shape => ({
  ty: 'tm',
  s: property(from),
  e: property(to),
  o: { a: 0, k: 0 },
  m: 1,
})

interface Place {
  position?: Moving<Point>
  /** Per cent. */
  scale?: Moving<number>
  rotation?: Moving<number>
  opacity?: Moving<number>
}

const both = (scale: Moving<number>): Moving<Point> =>
  isMoving(scale) ? scale.map(key => ({ ...key, to: [key.to, key.to] as Point })) : [scale, scale]

const transform = ({
  position = [0, 0],
  scale = 100,
  rotation = 0,
  opacity = 100,
}: Place): Shape => ({
  p: property(position),
  a: { a: 0, k: [0, 0] },
  s: property(both(scale)),
  r: property(rotation),
  o: property(opacity),
})

export const group = (shapes: Shape[], place: Place = {}): Shape => ({
  ty: 'gr',
  it: [...shapes, { ty: 'tr', ...transform(place) }],
})

export interface Layer extends Place {
  name: string
  /** The frames in which it is drawn, without `until`. Default: all. */
  from?: number
  until?: number
  parent?: string
  /** A layer without shapes only moves others. */
  shapes?: Shape[]
}

interface Film {
  name: string
  width: number
  height: number
  rate: number
  frames: number
  /** The first layer is on top. */
  layers: Layer[]
}

export const film = ({ name, width, height, rate, frames, layers }: Film) => ({
  v: '5.7.4',
  fr: rate,
  ip: 0,
  op: frames,
  w: width,
  h: height,
  nm: name,
  ddd: 0,
  assets: [],
  layers: layers.map((layer, index) => ({
    ddd: 0,
    ind: index + 1,
    ty: layer.shapes ? 4 : 3,
    nm: layer.name,
    ...(layer.parent && { parent: layers.findIndex(({ name }) => name === layer.parent) + 1 }),
    sr: 1,
    ks: transform(layer),
    ao: 0,
    ...(layer.shapes && { shapes: [group(layer.shapes)] }),
    ip: layer.from ?? 0,
    op: layer.until ?? frames,
    st: 0,
    bm: 0,
  })),
})
