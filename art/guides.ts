/*
 * Draws the growth graph, the habit tiles and the invitation picture as SVG strings and lists them
 * by name and size. The graph and the tiles are functions, so one drawing serves several colours
 * or objects, while the invitation is a single fixed scene. Later shapes cover earlier ones: in
 * the graph the round markers must follow the green curve, and the mascot comes last.
 */
import { figure } from './mascot-parts'
import { type Drawing, type Pictures, picture } from './picture'
import { emoji, placed } from './shapes'

/** Without the app, good habits fade. With it, they grow. */
const graph = (grid: string, alone: string, ground: string): Drawing => ({
  viewBox: '0 0 274 274',
  body: `<g stroke="${grid}" stroke-width="1.5">${[60, 110, 160, 210].map(y => `<path d="M20 ${y}H254"/>`).join('')}</g>
    <path d="M20 244H254" stroke="${grid}" stroke-width="3" stroke-linecap="round"/>
    <path d="M22 206C70 130 96 118 122 142S180 222 252 226" fill="none" stroke="${alone}" stroke-width="6" stroke-linecap="round" stroke-dasharray="1 13"/>
    <path d="M22 208C84 196 104 168 138 146S206 74 254 60V244H22Z" fill="#18CD72" opacity=".13"/>
    <path d="M22 208C84 196 104 168 138 146S206 74 226 70" fill="none" stroke="#18CD72" stroke-width="8" stroke-linecap="round"/>
    ${[
      [22, 208],
      [138, 146],
    ]
      .map(
        ([x, y]) =>
          `<circle cx="${x}" cy="${y}" r="8" fill="${ground}" stroke="#18CD72" stroke-width="5"/>`,
      )
      .join('')}
    ${placed(figure('joy', 'high', 'high'), { x: 184, y: 2, scale: 0.4 })}`,
})

/**
 * Emoji and check mark share the centre line x = 21, half the width. The emoji is 28 high around y
 * = 27 and ends at 41; the green circle starts at 47, which leaves a gap of 6.
 */
const habit = (object: string, color: string): Drawing => ({
  viewBox: '0 0 42 66',
  body: `<rect width="42" height="66" rx="14" fill="${color}"/>${emoji(object, 21, 27, 28)}
    <circle cx="21" cy="53" r="6" fill="#18CD72"/><path d="M18.2 53l2 2.2 3.7 -4.2" fill="none" stroke="#FFF" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round"/>`,
})

/** Friends on a green hill. The upper half stays empty for the headline. */
const friends: Drawing = {
  viewBox: '0 0 375 363',
  body: `<rect width="375" height="363" fill="#12B866"/><circle cx="310" cy="60" r="130" fill="#18C671"/><circle cx="30" cy="210" r="110" fill="#15BF6B"/>
    <path d="M0 306Q100 268 200 296T375 282V363H0Z" fill="#0C9F56"/>
    ${placed(figure('content', 'down', 'high'), { x: 22, y: 196, scale: 0.62 })}
    ${placed(figure('joy', 'high', 'high'), { x: 118, y: 168, scale: 0.78 })}
    ${placed(figure('cheerful', 'high', 'down'), { x: 238, y: 200, scale: 0.6 })}
    ${emoji('balloon', 150, 178, 60, { flip: true })}${emoji('wrapped-gift', 330, 306, 52)}${emoji('love-letter', 42, 322, 48, { rotate: -10 })}`,
}

/**
 * The graph colours go in as grid, dotted line and ground. All three are strings, so the compiler
 * won't notice a swap. The ground colour fills the markers and makes them look hollow on a
 * background of the same colour.
 */
export const guidesPictures: Pictures = {
  step2GraphImage: picture(274, 274, graph('#DCE0E4', '#B2B6BB', '#F5F6F6')),
  step2GraphImageDark: picture(274, 274, graph('#3C3F42', '#7B8085', '#141414')),
  routineGuideImage1: picture(42, 66, habit('glass-of-milk', '#E3F0FF')),
  routineGuideImage2: picture(42, 66, habit('person-in-lotus-position', '#FFF4D6')),
  routineGuideImage3: picture(42, 66, habit('bathtub', '#FFEAF0')),
  inviteFriendsMainImage: picture(375, 363, friends),
}
