/*
 * Builds SVG drawings of one mascot and publishes them in two tables, one with screen sizes and
 * one without. A face, two arms and optional extras go through pose, which stacks them from back
 * to front into a Drawing. The extras share the figure's coordinates, where x = 100 is the middle.
 * Poses needed under several names are built once as constants and shared; one-off poses are built
 * inside the tables. All of this runs when the module loads.
 */
import { type Arm, coat, type Face, figure } from './mascot-parts'
import { type Drawing, type Pictures, picture } from './picture'
import { emoji, placed, seeded } from './shapes'

interface Pose {
  face: Face
  /** Left and right as the viewer sees them. */
  arms: [Arm, Arm]
  /**
   * Painted first, so the figure covers whatever overlaps it.
   */
  behind?: string
  /** Drawn in front of the body and behind the hands. */
  held?: string
  front?: string
  /**
   * Without it the drawing is framed by its bounding box, so extras that stick out make the mascot
   * itself smaller at a given picture size.
   */
  viewBox?: string
}

/**
 * SVG paints in document order, so the order of this array is the depth order. A part left out is
 * undefined, which join turns into an empty string. The held item goes through figure instead,
 * since it has to end up between the body and the hands.
 */
const pose = ({ face, arms: [left, right], behind, held, front, viewBox }: Pose): Drawing => ({
  viewBox,
  body: [behind, figure(face, left, right, held), front].join(''),
})

/**
 * All lengths are fractions of r, so the badge keeps its proportions. The blue disc is 0.88 of the
 * white one, which leaves a white rim: 3.84 wide for r = 32. The last stroke writes its minus sign
 * before the number, so r must be positive.
 */
const tick = (x: number, y: number, r: number) =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="#FFF"/><circle cx="${x}" cy="${y}" r="${r * 0.88}" fill="#5B8DEF"/>
  <path d="M${x - r * 0.4} ${y + r * 0.04}l${r * 0.28} ${r * 0.3} ${r * 0.52} -${r * 0.6}" fill="none" stroke="#FFF" stroke-width="${r * 0.22}" stroke-linecap="round" stroke-linejoin="round"/>`

/**
 * Drawn around the origin and then scaled, with size 100 as full scale; 62 gives 0.62. The same
 * triangle is stroked twice, 26 wide in white and 16 in yellow, so a white edge of 5 units shows
 * around the yellow before scaling.
 */
const warning = (x: number, y: number, size: number) =>
  placed(
    `<path d="M0 -38L40 32H-40Z" fill="#FFF" stroke="#FFF" stroke-width="26" stroke-linejoin="round"/>
    <path d="M0 -38L40 32H-40Z" fill="${coat.yellowLight}" stroke="${coat.yellowLight}" stroke-width="16" stroke-linejoin="round"/>
    <path d="M0 -16V8" stroke="${coat.ink}" stroke-width="11" stroke-linecap="round"/><circle cy="25" r="6.5" fill="${coat.ink}"/>`,
    { x, y, scale: size / 100 },
  )

const paperColors = ['#FF7F6B', '#FFCB3D', '#5B8DEF', '#B5EB55', '#C9A5F5']

/**
 * Spreads pieces evenly over an arc above the figure, from left to right. The count must be at
 * least 2, because the step divides by count - 1.
 */
const confetti = (count: number, seed: number, width = 122) => {
  const random = seeded(seed)
  return Array.from({ length: count }, (_, index) => {
    // Runs from 1.02π to 1.98π, where the sine is negative and so points up in SVG. With 11
    // pieces, index 5 gets 1.5π, straight above the middle.
    const turn = Math.PI * (1.02 + (0.96 * index) / (count - 1))
    // One factor stretches both x and y, so a piece moves along its own ray. Distance and rotation
    // draw from the same generator, so an extra draw in between would change the later pieces.
    const far = random(0.88, 1.14)
    const place = { x: 100 + Math.cos(turn) * width * far, y: 100 + Math.sin(turn) * 104 * far }
    const color = paperColors[index % paperColors.length]
    // Shapes repeat every 3 pieces and colors every 5, so a pair of shape and color returns only
    // after 15.
    const piece =
      index % 3 === 0
        ? `<circle r="8" fill="${color}"/>`
        : `<rect x="-6" y="-11" width="12" height="22" rx="4" fill="${color}"/>`
    return placed(piece, { ...place, rotate: random(-60, 60) })
  }).join('')
}

/**
 * Nine circles sit 40 degrees apart at distance 16. Neighbors are about 11 apart with radius 9, so
 * they overlap into a ruffled edge, and the center disc of radius 18 fills the hole.
 */
const pompom = (x: number, y: number, color: string) =>
  Array.from({ length: 9 }, (_, index) => {
    const turn = (index * Math.PI * 2) / 9
    return `<circle cx="${x + Math.cos(turn) * 16}" cy="${y + Math.sin(turn) * 16}" r="9" fill="${color}"/>`
  }).join('') +
  `<circle cx="${x}" cy="${y}" r="18" fill="${color}"/><circle cx="${x - 5}" cy="${y - 6}" r="6" fill="#FFF" opacity=".4"/>`

const calm = pose({ face: 'calm', arms: ['down', 'down'] })
const greeting = pose({ face: 'cheerful', arms: ['down', 'high'] })
const celebrating = pose({ face: 'joy', arms: ['high', 'high'], behind: confetti(11, 5) })
const checking = pose({ face: 'content', arms: ['down', 'out'], front: tick(184, 128, 32) })
const cheering = pose({
  face: 'joy',
  arms: ['up', 'up'],
  front: pompom(6, 84, coat.yellowLight) + pompom(194, 84, coat.redLight),
})
const promising = pose({
  face: 'calm',
  arms: ['belly', 'high'],
  front: emoji('star', 184, 50, 56),
})
const alerting = pose({ face: 'worried', arms: ['down', 'out'], front: warning(182, 128, 62) })
const worrying = pose({
  face: 'worried',
  arms: ['belly', 'belly'],
  front: `<path d="M166 62C176 76 174 86 166 86C158 86 156 76 166 62Z" fill="#8CC8FF"/>`,
})
const loving = pose({
  face: 'content',
  arms: ['belly', 'belly'],
  held: emoji('red-heart', 100, 152, 70),
})
const explaining = pose({
  face: 'cheerful',
  arms: ['down', 'high'],
  front: emoji('light-bulb', 186, 44, 66),
})
const resting = pose({
  face: 'asleep',
  arms: ['belly', 'belly'],
  front: ['M150 40h18l-18 20h18', 'M178 14h13l-13 15h13']
    .map(
      path =>
        `<path d="${path}" fill="none" stroke="#5B8DEF" stroke-width="7" stroke-linecap="round" stroke-linejoin="round"/>`,
    )
    .join(''),
})
const surveying = pose({
  face: 'calm',
  arms: ['belly', 'up'],
  held: emoji('clipboard', 66, 150, 74, { rotate: -8 }),
  front: emoji('pencil', 190, 84, 52, { flip: true }),
})
/**
 * Five stars in an arch: x runs from -24 to 224, and y from -18 in the middle through -1 to about
 * 33.5 at the ends. Math.abs is required, since a negative base with the power 1.6 gives NaN.
 */
const reviewing = pose({
  face: 'joy',
  arms: ['up', 'up'],
  behind: [-2, -1, 0, 1, 2]
    .map(place =>
      emoji('star', 100 + place * 62, -18 + Math.abs(place) ** 1.6 * 17, 54, { rotate: place * 9 }),
    )
    .join(''),
})

const shell = '#FFF3D6'
/**
 * The shell comes after the figure in the markup, so its zigzag edge hides the lower body.
 */
const hatching: Drawing = {
  body: `${figure('cheerful', 'none', 'none')}
    <path d="M20 138L42 124L62 142L82 124L100 142L118 124L138 142L158 124L180 138C180 176 146 200 100 200C54 200 20 176 20 138Z" fill="${shell}"/>
    <path d="M22 152C30 180 60 192 100 192C140 192 170 180 178 152C172 184 140 200 100 200C60 200 28 184 22 152Z" fill="#F2D9A4"/>
    <circle cx="62" cy="166" r="8" fill="#B9E8CE"/><circle cx="132" cy="172" r="10" fill="#B9E8CE"/><circle cx="98" cy="160" r="5" fill="#B9E8CE"/>`,
}

/**
 * Takes only the body of calm, moves it down and clips it to a circle. The fixed viewBox matches
 * that circle, so the parts cut off cannot affect the framing.
 */
const portrait: Drawing = {
  viewBox: '0 0 200 200',
  body: `<clipPath id="round"><circle cx="100" cy="100" r="100"/></clipPath><g clip-path="url(#round)">
    <rect width="200" height="200" fill="#D8F8E6"/>${placed(calm.body, { x: -2, y: 34, scale: 1.02 })}</g>`,
}

/**
 * Sizes are in points at the default 3 pixels per point, so 76 by 76 means 228 by 228 pixels. A 2x
 * or 3x in a key does not change that scale.
 */
export const mascotPictures: Pictures = {
  pelkoBasicIcon: picture(76, 76, calm),
  pelkoBasicIcon2x: picture(100, 100, greeting),
  pelkoBasicSmall: picture(60, 60, calm),
  pelkoCelebrateIcon2xNew: picture(187, 180, celebrating),
  pelkoCelebrateIcon3xNew: picture(44, 44, pose({ face: 'joy', arms: ['high', 'high'] })),
  pelkoCelebrateSmileIcon: picture(
    84,
    104,
    pose({ face: 'joy', arms: ['up', 'high'], behind: emoji('balloon', 196, 20, 120) }),
  ),
  pelkoCelebrateSmileIcon2x: picture(
    95,
    77,
    pose({ face: 'joy', arms: ['up', 'up'], behind: confetti(9, 9, 134) }),
  ),
  pelkoCheckIcon: picture(104, 90, checking),
  pelkoCheckIcon2x: picture(78, 68, checking),
  pelkoCheckIcon3x: picture(128, 109, checking),
  pelkoCheckSmall: picture(70, 60, checking),
  pelkoCheerImage: picture(52, 36, cheering),
  pelkoCheeringSmall: picture(85, 60, cheering),
  pelkoDefault: picture(35, 36, calm),
  pelkoDefaultModalIcon: picture(53, 55, calm),
  pelkoDefaultModalIcon2x: picture(100, 120, greeting),
  pelkoEggIcon: picture(65, 65, hatching),
  pelkoFrontHeartImage: picture(43, 36, loving),
  pelkoHeartIcon: picture(112, 112, loving),
  pelkoHideMouth: picture(90, 90, pose({ face: 'shy', arms: ['mouth', 'mouth'] })),
  pelkoMessage: picture(
    42,
    37,
    pose({ face: 'calm', arms: ['belly', 'belly'], held: emoji('love-letter', 100, 150, 84) }),
  ),
  pelkoProfile: picture(56, 56, portrait),
  pelkoPromiseModalIcon: picture(100, 120, promising),
  pelkoRestModalIcon2x: picture(59, 51, resting),
  pelkoReviewImage: picture(235, 180, reviewing),
  pelkoSmileIcon2x: picture(160, 160, pose({ face: 'content', arms: ['out', 'out'] })),
  pelkoSurveyModalIcon2x: picture(100, 100, surveying),
  pelkoTipIcon2x: picture(160, 160, explaining),
  pelkoWarnModalIcon: picture(100, 100, alerting),
  pelkoWarnModalIcon2x: picture(100, 100, worrying),
  pelkoWarningIcon: picture(
    24,
    24,
    pose({ face: 'worried', arms: ['none', 'none'], front: warning(150, 146, 104) }),
  ),
  pelkoWarningSmall2x: picture(60, 60, alerting),
  leftHeartPelko: picture(
    121,
    100,
    pose({
      face: 'joy',
      arms: ['out', 'belly'],
      front: emoji('red-heart', -16, 108, 74, { rotate: -12 }),
    }),
  ),
}

/**
 * Plain drawings with no size attached. The confetti here has five pieces on a width of 78 instead
 * of 122, which keeps the bounding box narrow and the mascot larger within it.
 */
export const mascotIcons: Record<string, Drawing> = {
  'pelko-default': calm,
  'pelko-warn': alerting,
  'pelko-cheer': pose({ face: 'joy', arms: ['up', 'up'] }),
  'pelko-promise': promising,
  'pelko-good': checking,
  'pelko-celebrate': pose({ face: 'joy', arms: ['high', 'high'], behind: confetti(5, 3, 78) }),
  'pelko-teach': explaining,
}
