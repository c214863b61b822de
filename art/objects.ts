/*
 * Collects small pictures of objects, symbols and decorations into one table, each with its size
 * in points. Single emoji and hand-drawn SVG are both wrapped as a Drawing and passed to picture.
 * Those with a viewBox keep fixed margins, while the rest are framed by their bounding box. Left
 * and right twinkles come from the same markup, so a change to one side reaches the other.
 */
import { type Drawing, type Pictures, picture } from './picture'
import { emoji, placed } from './shapes'

/**
 * The 100 is in drawing units and does not set the size on screen; the bounding box is fitted to
 * the size given to picture.
 */
const object = (name: string): Drawing => ({ body: emoji(name, 0, 0, 100) })

/**
 * A star with four points, r tall each way but only 0.8 r wide. The control points lie 0.16 r from
 * the center and pull the sides inward. For r = 22 it is 44 high and 35.2 wide.
 */
const spark = (x: number, y: number, r: number, color = '#FFD02B') =>
  `<path d="M${x} ${y - r}Q${x + r * 0.16} ${y - r * 0.16} ${x + r * 0.8} ${y}Q${x + r * 0.16} ${y + r * 0.16} ${x} ${y + r}Q${x - r * 0.16} ${y + r * 0.16} ${x - r * 0.8} ${y}Q${x - r * 0.16} ${y - r * 0.16} ${x} ${y - r}Z" fill="${color}"/>`

/**
 * Together these span about 2 to 33 across and 2 to 43 down, close to the 34 by 43 points they are
 * shown at.
 */
const twinkles = spark(12, 14, 12) + spark(26, 30, 9, '#FFE27A') + spark(8, 37, 6)
const largeTwinkles =
  spark(34, 24, 22) +
  spark(14, 58, 14, '#FFE27A') +
  spark(40, 84, 17) +
  spark(18, 110, 9, '#FFE27A')

/**
 * No viewBox is set, so the frame follows the flipped shape wherever it lands and no shift back is
 * needed.
 */
const mirrored = (drawing: string) => ({ body: placed(drawing, { flip: true }) })

/**
 * The tails are painted first and reach to x = 22 and x = 74, under the band that covers 12 to 84.
 * They end at y = 26, four units below the band, which makes them look folded behind it.
 */
const ribbon = (color: string, shade: string): Drawing => ({
  viewBox: '0 0 96 26',
  body: `<path d="M0 6H22V26H0L6 16ZM96 6H74V26H96L90 16Z" fill="${shade}"/>
    <rect x="12" width="72" height="22" rx="3" fill="${color}"/>`,
})

/**
 * The letter is path markup, not a character, and takes its white stroke from the group. Its dots
 * are lines of 0.05 units whose round caps draw a spot 1.5 wide.
 */
const glyph = (letter: string, color: string): Drawing => ({
  viewBox: '0 0 16 16',
  body: `<circle cx="8" cy="8" r="7.2" fill="${color}"/><g fill="none" stroke="#FFF" stroke-width="1.5" stroke-linecap="round" stroke-linejoin="round">${letter}</g>`,
})

export const objectsPictures: Pictures = {
  balloonIcon: picture(52, 52, object('balloon')),
  umbrellaIcon: picture(52, 52, object('umbrella')),
  partyPopperIcon: picture(64, 64, object('party-popper')),
  clappingHandsIcon: picture(68, 68, object('clapping-hands')),
  brownBagIcon: picture(70, 70, object('briefcase')),
  desertIslandIcon: picture(76, 76, object('desert-island')),
  leftTwinkleIcon: picture(34, 43, { body: twinkles }),
  rightTwinkleIcon: picture(38, 45, mirrored(twinkles)),
  leftLargeTwinkleImage: picture(58, 122, { body: largeTwinkles }),
  rightLargeTwinkleImage: picture(58, 122, mirrored(largeTwinkles)),
  tailArrowRightIcon: picture(20, 20, {
    viewBox: '0 0 20 20',
    body: `<path d="M4 10H16M11 5L16 10L11 15" fill="none" stroke="#FFF" stroke-width="2.2" stroke-linecap="round" stroke-linejoin="round"/>`,
  }),
  greenRibbon: picture(96, 26, ribbon('#04924A', '#006331')),
  yellowRibbon: picture(96, 26, ribbon('#E09400', '#B06E00')),
  fireIcon: picture(80, 80, object('fire')),
  loveLetterIcon: picture(80, 80, object('love-letter')),
  wrappedGiftIcon: picture(80, 80, object('wrapped-gift')),
  customMessageImage: picture(45, 40, {
    body: `<path d="M10 2H80C86 2 90 6 90 12V56C90 62 86 66 80 66H42L24 80V66H10C4 66 0 62 0 56V12C0 6 4 2 10 2Z" fill="#D8F8E6"/>
      <path d="M18 24H62M18 42H44" stroke="#18CD72" stroke-width="7" stroke-linecap="round"/>${emoji('pencil', 78, 60, 44, { flip: true })}`,
  }),
  downArrowIcon: picture(20, 200, {
    viewBox: '0 0 20 200',
    body: `<linearGradient id="fall" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#18CD72" stop-opacity=".1"/><stop offset="1" stop-color="#18CD72"/></linearGradient>
      <rect x="8" y="2" width="4" height="186" rx="2" fill="url(#fall)"/>
      <path d="M3 184L10 194L17 184" fill="none" stroke="#18CD72" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/>`,
  }),
  GoalImage: picture(84, 84, object('bullseye')),
  information: picture(16, 16, glyph('<path d="M8 7.300V11.400M8 4.700V4.75"/>', '#93999F')),
  questionIcon: picture(
    16,
    16,
    glyph(
      '<path d="M6 6.300C6 5.1 6.9 4.4 8 4.400C9.1 4.4 10 5.1 10 6.200C10 7.5 8 7.7 8 9.100M8 11.500V11.55"/>',
      '#93999F',
    ),
  ),
  modalCheckImage: picture(100, 100, {
    viewBox: '0 0 100 100',
    body: `<circle cx="50" cy="50" r="48" fill="#DFFAEA"/><circle cx="50" cy="50" r="35" fill="#18CD72"/>
      <path d="M35 51L46 62L66 39" fill="none" stroke="#FFF" stroke-width="8" stroke-linecap="round" stroke-linejoin="round"/>`,
  }),
}
