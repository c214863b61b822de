import {
  box,
  ellipse,
  fill,
  film,
  group,
  type Keyframe,
  type Layer,
  morph,
  type Outline,
  type Point,
  path,
  stroke,
  trim,
} from './lottie'
import { seeded } from './shapes'
import { shield } from './shield'

const whole = Math.round
const green = '#18CD72'
const white = '#FFFFFF'

interface Piece {
  color: string
  start: number
  from: Point
  to: Point
  flight: number
  /** Frames after the start at which the piece is fully visible, and gone. */
  full: number
  gone: number
}

const streakConfetti = () => {
  const random = seeded(7)
  const colors = [
    ...Array<string>(15).fill('#FFD647'),
    ...Array<string>(10).fill('#47C9FF'),
    ...Array<string>(7).fill('#47FF9E'),
    ...Array<string>(5).fill('#E1B5FF'),
    ...Array<string>(5).fill('#FF4747'),
  ]
  const middle: Point = [256, 223]

  /** The pieces fly in different directions, so that together they cover the whole circle. */
  const piece = (color: string, index: number): Piece => {
    if (index === 0)
      return { color, start: 0, from: [267, 289], to: [450, 507], flight: 20, full: 15, gone: 25 }
    if (index === 15)
      return { color, start: 11, from: [219, 230], to: [58, 97], flight: 24, full: 17, gone: 28 }
    const turn = ((index * 17) % 42) * ((2 * Math.PI) / 42) + random(-0.06, 0.06)
    const far = random(140, 282)
    const late = index % 2 ? 0 : 1 + ((index * 5) % 14)
    const start = index === 41 ? 14 : late
    const from: Point = [
      whole(Math.min(284, Math.max(219, 252 + Math.cos(turn) * 30 + random(-6, 6)))),
      whole(Math.min(289, Math.max(206, 246 + Math.sin(turn) * 34 + random(-6, 6)))),
    ]
    const gone = index === 41 ? 29 : Math.min(43 - start, whole(random(24, 35)))
    return {
      color,
      start,
      from,
      to: [whole(from[0] + Math.cos(turn) * far), whole(from[1] + Math.sin(turn) * far)],
      flight: whole(random(18, 30)),
      full: Math.min(gone - 6, whole(random(13, 22))),
      gone,
    }
  }

  const layer = (color: string, index: number): Layer => {
    const { start, from, to, flight, full, gone } = piece(color, index)
    const local = ([x, y]: Point): Point => [x - middle[0], y - middle[1]]
    const [dx, dy] = [to[0] - from[0], to[1] - from[1]]
    const side = index % 2 ? 0.09 : -0.09
    const handle = (share: number): Point => [
      whole(dx * share - dy * side),
      whole(dy * share + dx * side),
    ]
    return {
      name: `piece ${index + 1}`,
      parent: 'middle',
      from: start,
      until: start + gone,
      position: [
        { at: start, to: local(from), ease: 'even', bend: [handle(0.33), handle(-0.33)] },
        { at: start + flight, to: local(to) },
      ],
      scale: index % 5 === 3 ? whole(random(75, 115)) : 100,
      rotation:
        index === 9 || index === 30
          ? 24
          : [
              { at: start, to: 0, ease: 'even' },
              { at: start + gone, to: 360 },
            ],
      opacity: [
        { at: start, to: 0 },
        { at: start + full, to: 100 },
        { at: start + gone, to: 0 },
      ],
      shapes: [
        path({
          points: [
            [0, -10],
            [7, 0],
            [0, 10],
            [-7, 0],
          ],
        }),
        fill(color),
      ],
    }
  }
  return film({
    name: 'Streak confetti',
    width: 512,
    height: 512,
    rate: 25,
    frames: 50,
    layers: [...colors.map(layer), { name: 'middle', position: middle }],
  })
}

/** A circle with a point for each one of the outline, so that it can morph into it. */
const circleLike = ({ points }: Outline, radius: number): Outline => {
  const turns = points.map(([x, y]) => Math.atan2(y, x))
  const on = (turn: number, length: number): Point => [
    whole(Math.cos(turn) * length * 10) / 10,
    whole(Math.sin(turn) * length * 10) / 10,
  ]
  const handle = (from: number, to: number) => {
    const gap = (to - from + 4 * Math.PI) % (2 * Math.PI)
    return (4 / 3) * Math.tan(gap / 4) * radius
  }
  const next = (index: number) => turns[(index + 1) % turns.length] ?? 0
  const previous = (index: number) => turns.at(index - 1) ?? 0
  return {
    points: turns.map(turn => on(turn, radius)),
    before: turns.map((turn, index) => on(turn - Math.PI / 2, handle(previous(index), turn))),
    after: turns.map((turn, index) => on(turn + Math.PI / 2, handle(turn, next(index)))),
  }
}

const enlarged = (points: Point[], scale: number): Point[] =>
  points.map(([x, y]) => [whole(x * scale * 10) / 10, whole(y * scale * 10) / 10])

const streakShield = () => {
  const scale = 3.38
  const outline: Outline = {
    points: enlarged(shield.points, scale),
    before: enlarged(shield.before, scale),
    after: enlarged(shield.after, scale),
  }
  return film({
    name: 'Streak shield',
    width: 500,
    height: 500,
    rate: 60,
    frames: 77,
    layers: [
      {
        name: 'check mark',
        from: 32,
        position: [250, 250],
        scale: [
          { at: 32, to: 62 },
          { at: 56, to: 100 },
        ],
        shapes: [
          path({
            points: [
              [-53, 0],
              [-18, 35],
              [53, -35],
            ],
            open: true,
          }),
          trim(0, [
            { at: 32, to: 0 },
            { at: 62, to: 100 },
          ]),
          stroke(white, 25.5),
        ],
      },
      {
        name: 'shield',
        position: [
          { at: 0, to: [250, 319] },
          { at: 20, to: [250, 197] },
          { at: 40, to: [250, 250] },
        ],
        scale: [
          { at: 0, to: 46 },
          { at: 20, to: 100 },
        ],
        opacity: [
          { at: 0, to: 0 },
          { at: 4, to: 100 },
        ],
        shapes: [morph(circleLike(outline, 53), outline, 25, 56), fill('#6397FF')],
      },
    ],
  })
}

/** A finger or the palm, by its centre, size and tilt. */
const block = (x: number, y: number, width: number, height: number, tilt = 0) =>
  group([box(width, height, Math.min(width, height) / 2), fill(white)], {
    position: [x, y],
    rotation: tilt,
  })

const swipeLeft = () =>
  film({
    name: 'Swipe left',
    width: 1080,
    height: 1080,
    rate: 25,
    frames: 30,
    layers: [
      {
        name: 'arrowhead',
        from: 7,
        until: 18,
        position: [744, 214],
        scale: [
          { at: 7, to: 0 },
          { at: 12, to: 200, ease: 'even' },
          { at: 16, to: 200 },
          { at: 18, to: 0 },
        ],
        shapes: [
          path({
            points: [
              [-10, -17],
              [16, 0],
              [-10, 17],
            ],
          }),
          fill(white),
          stroke(white, 9),
        ],
      },
      {
        name: 'trail',
        from: 4,
        until: 16,
        shapes: [
          path({
            points: [
              [358, 231],
              [752, 219],
            ],
            after: [
              [110, -84],
              [0, 0],
            ],
            before: [
              [0, 0],
              [-122, -80],
            ],
            open: true,
          }),
          trim(
            [
              { at: 10, to: 0 },
              { at: 16, to: 100 },
            ],
            [
              { at: 4, to: 0 },
              { at: 10, to: 100 },
            ],
          ),
          stroke(white, 29),
        ],
      },
      {
        name: 'hand',
        position: [526, 838],
        scale: 200,
        rotation: [
          { at: 0, to: -19 },
          { at: 10, to: 0, ease: 'even' },
          { at: 20, to: 0 },
          { at: 30, to: -19 },
        ],
        shapes: [
          group(
            [
              block(-27, -172, 36, 170),
              block(13, -118, 34, 74),
              block(51, -112, 34, 70),
              block(87, -102, 30, 60),
              block(-66, -76, 34, 98, -38),
              group([box(150, 118, 46), fill(white)], { position: [27, -40] }),
              group([box(104, 60, 22), fill(white)], { position: [24, 8] }),
            ],
            { rotation: 13, position: [-14, 0] },
          ),
        ],
      },
    ],
  })

const star = (r: number): Outline => ({
  points: [
    [0, -r],
    [r * 0.8, 0],
    [0, r],
    [-r * 0.8, 0],
  ],
  after: [
    [r * 0.14, r * 0.84],
    [-r * 0.66, r * 0.14],
    [-r * 0.14, -r * 0.84],
    [r * 0.66, -r * 0.14],
  ],
  before: [
    [-r * 0.14, r * 0.84],
    [-r * 0.66, -r * 0.14],
    [r * 0.14, -r * 0.84],
    [r * 0.66, r * 0.14],
  ],
})

/** Drawn over a record cell, which fills the middle 100 of its 250 points. */
const starBurst = () => {
  const colors = ['#FFCB3D', green, '#FF7F6B', '#5B8DEF']
  const rays = Array.from({ length: 12 }, (_, index): Layer => {
    const turn = (index * Math.PI) / 6 + 0.2
    const far = index % 2 ? 92 : 108
    const start = 2 + (index % 3)
    const at = (length: number): Point => [
      whole(125 + Math.cos(turn) * length),
      whole(125 + Math.sin(turn) * length),
    ]
    return {
      name: `star ${index + 1}`,
      from: start,
      until: 40,
      position: [
        { at: start, to: at(38), ease: 'out' },
        { at: 34, to: at(far) },
      ],
      scale: [
        { at: start, to: 0, ease: 'out' },
        { at: 16, to: 100 },
        { at: 40, to: 0 },
      ],
      shapes: [
        index % 2 ? ellipse(11) : path(star(15)),
        fill(colors[(index >> 1) % colors.length] ?? green),
      ],
    }
  })
  const ring: Layer = {
    name: 'ring',
    from: 1,
    until: 24,
    position: [125, 125],
    scale: [
      { at: 1, to: 40, ease: 'out' },
      { at: 24, to: 100 },
    ],
    opacity: [
      { at: 1, to: 70 },
      { at: 24, to: 0 },
    ],
    shapes: [
      ellipse(160),
      stroke('#7BE0AE', [
        { at: 1, to: 16 },
        { at: 24, to: 1 },
      ]),
    ],
  }
  return film({
    name: 'Star burst',
    width: 250,
    height: 250,
    rate: 60,
    frames: 42,
    layers: [...rays, ring],
  })
}

/** Paper flies up from both lower corners and rains down. */
const confetti = () => {
  const random = seeded(3)
  const colors = ['#FFCB3D', green, '#FF7F6B', '#5B8DEF', '#C9A5F5', '#B5EB55']
  const pieces = Array.from({ length: 64 }, (_, index): Layer => {
    const left = index % 2 === 0
    const start = whole(random(0, 10))
    const top: Point = [whole(random(20, 370)), whole(random(40, 460))]
    const peak = start + whole(random(16, 22))
    const end = whole(random(64, 75))
    const drift = random(-60, 60)
    const flight: Keyframe<Point>[] = [
      { at: start, to: [left ? -20 : 410, 800], ease: 'out' },
      { at: peak, to: top, ease: 'in' },
      { at: end, to: [whole(top[0] + drift), whole(top[1] + random(300, 460))] },
    ]
    return {
      name: `paper ${index + 1}`,
      from: start,
      until: end,
      position: flight,
      rotation: [
        { at: start, to: whole(random(0, 180)), ease: 'even' },
        { at: end, to: whole(random(400, 900)) },
      ],
      opacity: [
        { at: end - 14, to: 100 },
        { at: end, to: 0 },
      ],
      shapes: [
        index % 3 ? box(9, 16, 2.5) : ellipse(11),
        fill(colors[index % colors.length] ?? green),
      ],
    }
  })
  return film({ name: 'Confetti', width: 390, height: 844, rate: 30, frames: 76, layers: pieces })
}

const check = () =>
  film({
    name: 'Check',
    width: 110,
    height: 110,
    rate: 60,
    frames: 40,
    layers: [
      {
        name: 'mark',
        from: 12,
        position: [55, 55],
        shapes: [
          path({
            points: [
              [-15, 1],
              [-4, 12],
              [17, -11],
            ],
            open: true,
          }),
          trim(0, [
            { at: 12, to: 0 },
            { at: 30, to: 100 },
          ]),
          stroke(white, 8),
        ],
      },
      {
        name: 'light',
        position: [55, 55],
        scale: [
          { at: 0, to: 0, ease: 'out' },
          { at: 14, to: 114 },
          { at: 24, to: 100 },
        ],
        shapes: [ellipse(80), fill(green)],
      },
    ],
  })

/** Moves to the right and back in a seamless loop. */
const arrow = () =>
  film({
    name: 'Arrow',
    width: 72,
    height: 72,
    rate: 30,
    frames: 36,
    layers: [
      {
        name: 'arrow',
        position: [
          { at: 0, to: [32, 36] },
          { at: 18, to: [41, 36] },
          { at: 36, to: [32, 36] },
        ],
        shapes: [
          path({
            points: [
              [-16, 0],
              [14, 0],
            ],
            open: true,
          }),
          path({
            points: [
              [2, -13],
              [15, 0],
              [2, 13],
            ],
            open: true,
          }),
          stroke(green, 7),
        ],
      },
    ],
  })

/** By file name below src/assets/resources/animations. */
export const animations = {
  arrow: arrow(),
  check: check(),
  confetti: confetti(),
  'star-burst': starBurst(),
  'streak-confetti': streakConfetti(),
  'streak-shield': streakShield(),
  'swipe-left': swipeLeft(),
}
