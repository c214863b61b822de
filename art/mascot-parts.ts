// The mascot: a small round creature that wears the day's three lights on its head. Every part is
// drawn in one 200 × 200 field: it stands on y = 190, its middle is x = 100.
import { placed } from './shapes'

/**
 * Body parts must take these colours through `fill="…"`, because `silhouette` whitens the body by
 * replacing that attribute. A stroke would keep its colour.
 */
export const coat = {
  body: '#3FD98D',
  light: '#7BEDB5',
  shade: '#23B76D',
  belly: '#F1FBDC',
  ink: '#17402E',
  cheek: '#FFA693',
  mouth: '#B93F36',
  tongue: '#FF8F84',
  redLight: '#FF7F6B',
  yellowLight: '#FFCB3D',
  greenLight: '#B5EB55',
}

type Point = [x: number, y: number]

/**
 * Maps x to 200 - x, so a hand at 31 lands at 169. This works only for drawings in the full
 * 200-unit field.
 */
const mirrored = (drawing: string) => placed(drawing, { x: 200, flip: true })

/**
 * The highlight sits up and to the left in proportion to the radius: for r = 16 it is 5.12 left
 * and 6.4 up.
 */
const bud = (x: number, y: number, r: number, color: string) =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${color}"/>
  <ellipse cx="${x - r * 0.32}" cy="${y - r * 0.4}" rx="${r * 0.28}" ry="${r * 0.2}" fill="#FFF" opacity=".65"/>`

const lights =
  bud(71, 42, 13.5, coat.redLight) +
  bud(129, 42, 13.5, coat.greenLight) +
  bud(100, 31, 16, coat.yellowLight)

const trunk = `
  <path d="M100 42C143 42 168 74 171 115C174 160 145 184 100 184C55 184 26 160 29 115C32 74 57 42 100 42Z" fill="${coat.body}"/>
  <path d="M100 42C143 42 168 74 171 115C160 73 131 57 100 57C69 57 40 73 29 115C32 74 57 42 100 42Z" fill="${coat.light}"/>
  <ellipse cx="100" cy="160" rx="40" ry="23" fill="${coat.belly}"/>`

const feet = `
  <ellipse cx="75" cy="183" rx="18" ry="9" fill="${coat.shade}"/>
  <ellipse cx="125" cy="183" rx="18" ry="9" fill="${coat.shade}"/>`

/**
 * The trunk comes last to cover the bottoms of the lights and the tops of the feet.
 */
const body = lights + feet + trunk

/**
 * Every eye shape and the eye holes of the silhouette are placed from these centres. Cheeks, brows
 * and mouths have fixed coordinates and don't follow a change here.
 */
const eyes: Point[] = [
  [70, 102],
  [130, 102],
]
const eachEye = (draw: (x: number, y: number) => string) =>
  eyes.map(([x, y]) => draw(x, y)).join('')

const line = (path: string, width = 5.5) =>
  `<path d="${path}" fill="none" stroke="${coat.ink}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`

const openEyes = eachEye(
  (x, y) => `<ellipse cx="${x}" cy="${y}" rx="10" ry="12" fill="${coat.ink}"/>
    <circle cx="${x + 3.2}" cy="${y - 4.6}" r="4" fill="#FFF"/>
    <circle cx="${x - 3.4}" cy="${y + 4.6}" r="1.8" fill="#FFF" opacity=".8"/>`,
)
/**
 * A curve reaches only halfway to its control point. With y = 102 the ends are at 107 and the top
 * at 98, not at 89.
 */
const arcEyes = eachEye((x, y) =>
  line(`M${x - 11} ${y + 5}Q${x} ${y - 13} ${x + 11} ${y + 5}`, 6.5),
)
const closedEyes = eachEye((x, y) =>
  line(`M${x - 11} ${y - 1}Q${x} ${y + 11} ${x + 11} ${y - 1}`, 6.5),
)
const cheeks = `<ellipse cx="50" cy="122" rx="11" ry="7.5" fill="${coat.cheek}"/>
  <ellipse cx="150" cy="122" rx="11" ry="7.5" fill="${coat.cheek}"/>`

const smile = line('M89 113Q100 125 111 113')
const laugh = `<path d="M83 111Q100 107 117 111Q117 134 100 134Q83 134 83 111Z" fill="${coat.mouth}"/>
  <path d="M88 127Q100 117 112 127Q108 134 100 134Q92 134 88 127Z" fill="${coat.tongue}"/>`
/**
 * The inner ends are higher than the outer ones, which gives the worried look.
 */
const brows = line('M59 83L78 78') + line('M141 83L122 78')
const wave = line('M89 119Q94.5 111 100 117Q105.5 123 111 115')

/**
 * The keys also form the type `Face`, so a new entry is at once accepted by `figure`.
 */
export const faces = {
  calm: openEyes + cheeks + smile,
  cheerful: openEyes + cheeks + laugh,
  joy: arcEyes + cheeks + laugh,
  content: arcEyes + cheeks + smile,
  worried: openEyes + cheeks + brows + wave,
  asleep: `${closedEyes}${cheeks}<ellipse cx="100" cy="118" rx="5" ry="4.5" fill="${coat.ink}"/>`,
  shy: openEyes + cheeks,
}
export type Face = keyof typeof faces

/** The mascot in plain white, with its eyes and mouth left out. */
export const silhouette = `<mask id="face">${body.replace(/fill="[^"]*"/g, 'fill="#FFF"')}
  ${eachEye((x, y) => `<ellipse cx="${x}" cy="${y}" rx="13" ry="16"/>`)}
  <path d="M82 126H118Q118 150 100 150Q82 150 82 126Z"/></mask>
  <rect width="200" height="200" fill="#FFF" mask="url(#face)"/>`

/**
 * A point prints as "39,138" inside the template, which SVG reads as a coordinate pair. The elbow
 * only pulls the curve: `down` passes through (32, 147.75), not (29, 147).
 */
const arm = (shoulder: Point, elbow: Point, hand: Point) =>
  `<path d="M${shoulder}Q${elbow} ${hand}" fill="none" stroke="${coat.shade}" stroke-width="19" stroke-linecap="round"/>`

/**
 * Written for the left side of the picture only; the right arm is the same pose mirrored. Hands of
 * `belly` and `mouth` stop short of x = 100, so the two arms don't cross.
 */
const leftArms = {
  none: '',
  down: arm([39, 138], [29, 147], [31, 159]),
  out: arm([36, 144], [22, 148], [10, 138]),
  up: arm([35, 146], [12, 136], [9, 106]),
  high: arm([35, 146], [6, 126], [14, 82]),
  belly: arm([40, 142], [52, 161], [80, 152]),
  mouth: arm([37, 148], [54, 155], [89, 122]),
}
export type Arm = keyof typeof leftArms

/**
 * The sides are chosen separately: `high` puts the left hand at x = 14 and the right one at 186.
 */
const arms = (left: Arm, right: Arm): string => leftArms[left] + mirrored(leftArms[right])

/** The whole mascot. `held` is drawn in front of its belly and behind its hands. */
export const figure = (face: Face, left: Arm = 'down', right: Arm = 'down', held = ''): string =>
  body + faces[face] + held + arms(left, right)
