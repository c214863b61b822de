/*
 * Draws the small icons for memos, delayed tasks, erasing and a few emoji, and lists them with
 * their sizes. The memo and delay drawings take their colors as arguments, so the light and dark
 * entries share one shape. Their viewBox equals the picture size, so one drawing unit is one
 * point.
 */
import { lettering } from './lettering'
import { type Drawing, type Pictures, picture } from './picture'
import { emoji, placed } from './shapes'

/**
 * Each width makes one row, 5 units below the previous one. The widths 12, 12, 8 give rows at y =
 * 8.5, 13.5 and 18.5, with a shorter last line as in written text.
 */
const lines = (x: number, widths: number[], color: string) =>
  widths
    .map(
      (width, index) =>
        `<path d="M${x} ${8.5 + index * 5}h${width}" stroke="${color}" stroke-width="2.2" stroke-linecap="round"/>`,
    )
    .join('')

/**
 * The pencil is added last and overlaps the paper's right edge, which is at x = 26.
 */
const longMemo = (paper: string, edge: string, ink: string): Drawing => ({
  viewBox: '0 0 36 27',
  body: `<rect x="4" y="1.5" width="22" height="24" rx="4.5" fill="${paper}" stroke="${edge}" stroke-width="1.4"/>
    ${lines(9, [12, 12, 8], ink)}${emoji('pencil', 27, 17.5, 17, { flip: true })}`,
})

/**
 * The dots at 11, 17 and 23 are centered on the bubble, which spans 2.5 to 31.5.
 */
const shortMemo = (paper: string, edge: string, ink: string): Drawing => ({
  viewBox: '0 0 34 27',
  body: `<path d="M9 2.500H25C29 2.5 31.5 5 31.5 8.500V13.500C31.5 17 29 19.5 25 19.500H17L10.5 25V19.500H9C5 19.5 2.5 17 2.5 13.500V8.500C2.5 5 5 2.5 9 2.500Z" fill="${paper}" stroke="${edge}" stroke-width="1.4" stroke-linejoin="round"/>
    <g fill="${ink}"><circle cx="11" cy="11" r="1.9"/><circle cx="17" cy="11" r="1.9"/><circle cx="23" cy="11" r="1.9"/></g>`,
})

/**
 * The calendar outline is left open from (16.5, 8) round to (8.5, 17), so the arrow in the lower
 * right corner has room and no line crosses it.
 */
const delay = (color: string): Drawing => ({
  viewBox: '0 0 20 20',
  body: `<g fill="none" stroke="${color}" stroke-width="1.7" stroke-linecap="round" stroke-linejoin="round">
    <path d="M16.5 8V6.500C16.5 5.1 15.6 4.2 14.2 4.200H5.300C3.9 4.2 3 5.1 3 6.500V14.700C3 16.1 3.9 17 5.3 17H8.500M3.2 8H16.300M6.7 2.500V5.300M12.8 2.500V5.3"/>
    <path d="M11 13.500H17.500M15 10.800L17.7 13.500L15 16.2"/></g>`,
})

/**
 * Drawn level around the origin and tilted by placed. The blue part is square on its left and
 * rounded by 8 on its right, matching the corners of the pink block beneath, of which 24 of 64
 * units stay visible.
 */
const eraser = placed(
  `<rect x="-32" y="-16" width="64" height="32" rx="8" fill="#FFB3C4"/>
  <path d="M-8 -16H24C28.4 -16 32 -12.4 32 -8V8C32 12.4 28.4 16 24 16H-8Z" fill="#5B8DEF"/>
  <rect x="-8" y="-3" width="40" height="6" fill="#FFF" opacity=".85"/>`,
  { x: 34, y: 28, rotate: -38 },
)

/**
 * The dark memo entries pass the same color for paper and edge, so their outline blends in. The
 * tilted eraser reaches up to about y = -4, which is why its viewBox starts at negative values.
 */
export const recordsPictures: Pictures = {
  longMemoIcon: picture(36, 27, longMemo('#FFF1BF', '#F3CF62', '#C89A1D')),
  longMemoIconDark: picture(36, 27, longMemo('#F7DF93', '#F7DF93', '#94700F')),
  shortMemoIcon: picture(34, 27, shortMemo('#DCEBFF', '#8DBBF6', '#2D80F3')),
  shortMemoIconDark: picture(34, 27, shortMemo('#A9CCFA', '#A9CCFA', '#1D5DB4')),
  todoDelayIcon: picture(20, 20, delay('#494D51')),
  todoDelayDarkIcon: picture(20, 20, delay('#DCE0E4')),
  eraserEditModalIcon: picture(72, 72, {
    viewBox: '-4 -8 76 76',
    body: `<path d="M6 58H40" stroke="#CBCFD3" stroke-width="5" stroke-linecap="round"/>
      <circle cx="52" cy="57" r="3" fill="#FFB3C4"/><circle cx="61" cy="52" r="2" fill="#FFB3C4"/>${eraser}`,
  }),
  vornaMouseIcon: picture(30, 30, { body: emoji('computer-mouse', 0, 0, 32) }),
  vornaKeyboardIcon: picture(30, 30, { body: emoji('keyboard', 0, 0, 32) }),
  plumetEmoji: picture(30, 30, { body: emoji('feather', 0, 0, 32) }),
  tarselCaffeineEmoji: picture(30, 30, { body: emoji('hot-beverage', 0, 0, 32) }),
  challenge100DaysEmoji: picture(30, 30, {
    body: `<circle r="30" fill="#FFB938"/><circle r="24" fill="#FFD96B"/>${lettering('100', 0, 8, 22, '#94600A')}`,
  }),
}
