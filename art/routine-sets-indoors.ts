/*
 * Composes indoor scenes, each with the mascot busy at something, and maps them to picture names.
 * Layers are listed from back to front, and that order seats the mascot in chairs, tubs and beds:
 * furniture behind it comes earlier, and whatever hides its lower body comes later. Things worn or
 * held use the mascot's own coordinates, with x = 100 as the middle, so they follow it when it is
 * moved, scaled or turned. Repeated details such as books, tiles and windows are calculated from
 * an index.
 */
import type { Pictures } from './picture'
import {
  box,
  bubble,
  cloud,
  dot,
  faint,
  ground,
  group,
  line,
  mascot,
  mirrored,
  oval,
  rays,
  repeat,
  ring,
  scene,
  shadow,
  shape,
  sparkle,
  WHITE,
} from './scenery'
import { emoji, seeded } from './shapes'

/**
 * The lenses span 48 to 94 and 106 to 152, mirrored about x = 100. The pale glints come last so
 * that they show on the dark glass.
 */
const sunglasses =
  box(48, 86, 46, 30, '#24202B', 13) +
  box(106, 86, 46, 30, '#24202B', 13) +
  line('M34 95H166', '#24202B', 5) +
  faint(0.5, line('M60 106L70 94M118 106L128 94', WHITE, 4))

/**
 * Chair and mascot share one group, so they shrink and move together and the mascot stays on its
 * seat. The camera is outside the group, at full size and in front.
 */
const filmSet = scene(
  ground('#8E1B32'),
  repeat(9, index => box(index * 44 - 6, -20, 22, 300, '#A8263F', 11)),
  box(0, 258, 375, 74, '#47182A'),
  repeat(7, index => oval(index * 62, 0, 38, 28, '#6E1428')),
  faint(0.3, shape('M330 0H375L352 284H132Z', '#FFE9A8')),
  group(
    { x: 86, y: 30, scale: 0.82 },
    oval(242, 284, 110, 25, '#F3C87A'),
    line('M204 290L280 226M280 290L204 226M192 226V140M292 226V140', '#8A5630', 7),
    box(186, 140, 112, 36, '#24202B', 5),
    box(188, 218, 108, 13, '#24202B', 5),
    mascot([242, 224, 0.8], 'calm', ['down', 'up'], {
      worn: sunglasses + emoji('hot-beverage', 196, 84, 62),
    }),
  ),
  line('M74 186L38 300M74 186L110 300M74 186V306', '#1D1119', 7),
  dot(52, 106, 24, '#FFD98A') + dot(52, 106, 8, '#24202B'),
  dot(98, 110, 19, '#FFD98A') + dot(98, 110, 6, '#24202B'),
  box(30, 128, 84, 58, '#24202B', 9),
  shape('M112 150L144 134V180L112 164Z', '#24202B'),
  dot(48, 145, 5, '#FF7F6B'),
  sparkle(168, 76, 11, '#FFE9A8') + sparkle(334, 222, 8, '#FFE9A8'),
)

/**
 * Drawn around its own center so that the tilt turns it in place on the head.
 */
const beret = group(
  { x: 64, y: 56, rotate: -24 },
  oval(0, 0, 50, 19, '#D9483B'),
  line('M0 -18V-27', '#D9483B', 7),
)

/**
 * The easel legs come before the canvas, which then hides their middle. No clipping is used on the
 * painting: its shapes end exactly at x = -66, x = 66 and y = 70, the edges of the blue area, so
 * new shapes must keep within them.
 */
const paintersStudio = scene(
  ground('#FBEFD9'),
  shape('M228 250V110A74 74 0 0 1 376 110V250Z', '#F4C9A0'),
  box(0, 250, 375, 82, '#D79E62'),
  line('M0 278H375M0 308H375M90 250V278M250 278V308M150 308V332', '#C48A50', 2),
  line('M108 28L52 296M108 28L164 296', '#8A5630', 9),
  group(
    { x: 108, y: 136, rotate: -3 },
    box(-76, -80, 152, 160, WHITE, 5),
    box(-66, -70, 132, 140, '#2F5FD0'),
    dot(22, -26, 30, '#FFC933'),
    shape('M-66 70V16Q-30 -26 6 26T66 22V70Z', '#F2664B'),
    shape('M-66 70V52Q-10 16 66 58V70Z', '#FFD7C2'),
    line('M-52 -44q10 -14 20 0t20 0', WHITE, 5),
    box(-86, 78, 172, 11, '#8A5630', 4),
  ),
  oval(112, 308, 22, 6, '#2F5FD0') +
    oval(190, 318, 12, 4, '#F2664B') +
    oval(30, 290, 12, 4, '#FFC933'),
  shadow(302, 280, 54),
  mascot([302, 280, 0.76], 'content', ['up', 'belly'], {
    held: emoji('artist-palette', 148, 152, 78),
    worn: `${beret}${line('M14 116L-16 62', '#8A5630', 7)}${line('M-16 62L-23 49', '#FFC933', 12)}`,
  }),
)

const spines = ['#E2A33C', '#C8553D', '#5C8FBF', '#E9DDC3', '#4E9A84']

/**
 * Floor is the y of the board's top, and the books stand up from it. Eight books, 17 apart, end at
 * x = 142 on a board 152 wide.
 */
function shelf(floor: number, seed: number) {
  const random = seeded(seed)
  const book = (index: number) => {
    // At most 52, which fits the 60 units left between boards that are 8 thick and 68 apart.
    const height = Math.round(random(34, 52))
    // Steps of 3 through five colors visit all five before repeating, so neighbors differ. Seed 3
    // gives the indexes 3, 1, 4, 2, 0, and another seed starts elsewhere. A palette length
    // divisible by 3 would lose this.
    const color = spines[(index * 3 + seed) % spines.length]
    return (
      box(8 + index * 17, floor - height, 15, height, color, 2) +
      faint(0.3, box(8 + index * 17, floor - 14, 15, 4, '#000000'))
    )
  }
  return repeat(8, book) + box(0, floor, 152, 8, '#6B452F')
}

/**
 * The lens centers are 60 apart with radius 22, so the bridge from 92 to 108 joins their inner
 * edges.
 */
const spectacles =
  ring(70, 102, 22, 22, '#24202B', 5) +
  ring(130, 102, 22, 22, '#24202B', 5) +
  line('M92 98H108', '#24202B', 5)

/**
 * The chair's back and seat come before the mascot and its arms after, so the mascot sits between
 * them.
 */
const library = scene(
  ground('#1D2B4A'),
  box(0, 0, 152, 280, '#141D33'),
  repeat(4, index => shelf(66 + index * 68, index + 3)),
  box(148, 0, 8, 280, '#6B452F'),
  box(0, 278, 375, 54, '#3A2A2A'),
  group(
    { x: 66, y: 22, scale: 0.9 },
    oval(250, 302, 116, 19, '#8F3F35'),
    faint(0.16, shape('M232 52H276L375 300H136Z', '#FFE08A')),
    line('M254 -30V30', '#E2A33C', 3) + dot(254, 56, 11, '#FFF3C4'),
    shape('M220 56A34 32 0 0 1 288 56Z', '#E2A33C'),
    box(186, 118, 136, 150, '#C8703A', 36),
    line('M198 280V300M310 280V300', '#241818', 9),
    box(184, 250, 140, 36, '#DE8A4E', 12),
    mascot([254, 258, 0.72], 'calm', ['belly', 'belly'], {
      held: emoji('open-book', 100, 158, 84),
      worn: spectacles,
    }),
    box(168, 208, 30, 78, '#B25F2F', 15) + box(310, 208, 30, 78, '#B25F2F', 15),
  ),
)

/**
 * The 33 floor tiles form 3 rows of 11, and odd indexes are left blank. Because 11 is odd, the
 * next row starts on the other color, which makes a checkerboard; an even row length would give
 * stripes. The washing machine's group moves it down by 40, so its top is at y = 166, just above
 * the mascot's position of 170.
 */
const laundryRoom = scene(
  ground('#8FDDD3'),
  repeat(10, index => box(index * 40, 0, 18, 230, '#A3E6DD')),
  box(0, 226, 375, 106, '#FFF8E8'),
  repeat(33, index =>
    index % 2 ? '' : box((index % 11) * 36, 226 + Math.floor(index / 11) * 36, 36, 36, '#FFCDB4'),
  ),
  box(0, 218, 375, 10, WHITE),
  line('M0 26Q188 70 375 22', WHITE, 3),
  emoji('socks', 62, 62, 54) + emoji('t-shirt', 150, 76, 70),
  box(216, 42, 40, 48, '#FF8FA3', 4) + box(216, 76, 40, 6, WHITE),
  group(
    { y: 40 },
    shadow(304, 266, 62),
    box(248, 126, 112, 138, WHITE, 12),
    line('M250 156H358', '#DCE6EA', 3) +
      dot(340, 142, 6, '#FF7F6B') +
      box(260, 138, 34, 8, '#DCE6EA', 4),
    dot(304, 208, 40, '#C5D3D9') + dot(304, 208, 31, '#5BAEEF'),
    shape('M273 208q15 -12 31 0t31 0A31 31 0 0 1 273 208Z', '#2F86D6'),
  ),
  emoji('basket', 196, 276, 62),
  mascot([304, 170, 0.68], 'joy', ['out', 'up'], {
    rotate: -6,
    held:
      line('M34 56L-6 168', '#B5773F', 8) +
      shape('M-22 156L14 168L10 208L-48 190Z', '#FFC933') +
      line('M-22 158L13 170', '#E8563F', 8),
  }),
  sparkle(206, 150, 13) + sparkle(30, 140, 10) + sparkle(112, 296, 12, '#FFC933'),
)

/**
 * The tub follows the mascot and the foam, so both seem to sit inside it. Foam dots are 28 apart
 * with radii of 19 or 24, so they overlap into an unbroken line, and the rim covers their lower
 * parts.
 */
const bath = scene(
  ground('#5FB4F0'),
  faint(
    0.35,
    repeat(9, index => line(`M${index * 47} 0V332M0 ${index * 47}H375`, WHITE, 2.5)),
  ),
  box(0, 290, 375, 42, '#2F7FCB'),
  line('M50 210V62Q50 34 80 34T110 56', '#EEF4F8', 9),
  shape('M88 74A22 20 0 0 1 132 66Z', '#EEF4F8'),
  line('M102 90l3 14M116 86l7 13M129 81l10 11M109 118l3 13M130 112l6 11', '#DDF3FF', 4),
  mascot([264, 230, 0.84], 'joy', ['none', 'high'], { worn: emoji('toothbrush', 190, 56, 70) }),
  repeat(10, index => dot(62 + index * 28, 208 - (index % 3) * 5, 19 + (index % 2) * 5, WHITE)),
  emoji('duck', 82, 168, 52, { flip: true }),
  line('M94 288L84 308M282 288L292 308', '#FFC933', 13),
  shape('M42 220H334Q330 296 262 296H114Q46 296 42 220Z', '#FFE9EE'),
  box(28, 210, 320, 19, '#FF9DB4', 10),
  line('M72 244Q78 270 104 276', WHITE, 6),
  bubble(206, 116, 18) + bubble(344, 76, 12) + bubble(246, 36, 14) + bubble(22, 150, 10),
)

/**
 * Eleven leaves turn in steps of 33 degrees, 0 to 330, which nearly closes the circle. Each spans
 * 20 to 104 from the center, inside the plate's inner disc of 108. The disc of radius 40 then
 * covers the inner ends, and the toppings go over it.
 */
const saladTable = scene(
  ground('#FFF3DF'),
  faint(
    0.4,
    repeat(
      7,
      index => box(index * 60, 0, 30, 332, '#FF9A4D') + box(0, index * 60, 375, 30, '#FF9A4D'),
    ),
  ),
  faint(0.14, dot(156, 164, 130, '#000000')),
  dot(150, 156, 130, WHITE) + dot(150, 156, 108, '#E9F3DC'),
  repeat(11, index =>
    group(
      { x: 150, y: 156, rotate: index * 33 },
      oval(62, 0, 42, 27, index % 2 ? '#5DB648' : '#8FD35B'),
      line('M30 0H92', '#D6F2B0', 3),
    ),
  ),
  dot(150, 156, 40, '#76C650'),
  emoji('avocado', 116, 118, 76, { rotate: -20 }) +
    emoji('tomato', 200, 118, 52) +
    emoji('tomato', 96, 192, 44),
  [
    [168, 184],
    [142, 218],
  ]
    .map(([x, y]) => oval(x, y, 27, 22, WHITE) + dot(x + 2, y, 12, '#FFC933'))
    .join(''),
  [
    [214, 172],
    [160, 84],
    [76, 150],
    [200, 214],
  ]
    .map(([x, y]) => ring(x, y, 9, 9, '#9B4DA8', 4))
    .join(''),
  emoji('lemon', 328, 52, 66),
  mascot([312, 296, 0.78], 'cheerful', ['up', 'none'], {
    rotate: -12,
    held: line('M9 120V52M-5 22V42Q9 62 23 42V22M9 22V52', '#7C8A96', 7),
  }),
)

/**
 * Six seeds sit 60 degrees apart, 9 units from the center. Only x varies, since both slices lie at
 * eye height, y = 100.
 */
const cucumberSlice = (x: number) =>
  dot(x, 100, 20, '#2E8B47') +
  dot(x, 100, 17, '#E5F8C8') +
  repeat(6, index => group({ x, y: 100, rotate: index * 60 }, oval(9, 0, 3.6, 1.8, '#A9D67E')))

/**
 * The slices at 70 and 130 use the same centers as the spectacles, so they cover the eyes.
 */
const spaDay = scene(
  ground('#FFB8CE'),
  rays(290, 190, 14, '#FFC9DA'),
  mascot([286, 296, 1.12], 'content', ['none', 'none'], {
    worn:
      shape('M33 90Q42 40 100 40T167 90Q100 50 33 90Z', WHITE) +
      line('M48 68Q100 36 152 68', '#FFDCE7', 3) +
      cucumberSlice(70) +
      cucumberSlice(130),
  }),
  emoji('cherry-blossom', 60, 268, 66, { rotate: 14 }),
  emoji('lotion-bottle', 120, 92, 72, { rotate: -14 }),
  sparkle(192, 70, 18) + sparkle(352, 66, 9) + sparkle(56, 150, 11),
)

/**
 * Towers stand on y = 196 and grow upward. There is one row of two windows per full 22 units of
 * height, but rows are only 20 apart, so the last row stays clear of the base. A height of 84
 * gives 3 rows at y = 122, 142 and 162, the last ending at 172.
 */
const tower = (x: number, height: number, color: string) =>
  box(x, 196 - height, 44, height, color) +
  repeat(Math.floor(height / 22) * 2, index =>
    box(x + 9 + (index % 2) * 17, 206 - height + Math.floor(index / 2) * 20, 9, 10, '#EAF3FF'),
  )

/**
 * Towers are 44 wide and 46.5 apart, and the seventh ends at x = 349, inside the pane that ends at
 * 355. The window bars come after them and cover their bases. The desk hides the mascot below y =
 * 252, and the computer stands in front of both.
 */
const office = scene(
  ground('#5B6B9E'),
  box(20, 20, 335, 176, '#CFE4FF', 8),
  cloud(290, 52, 0.7),
  [84, 132, 66, 104, 58, 116, 78]
    .map((height, index) => tower(26 + index * 46.5, height, index % 2 ? '#8EA6DB' : '#A9BEE8'))
    .join(''),
  line('M132 20V196M244 20V196M20 196H355', '#5B6B9E', 7),
  group(
    { x: 56, y: 58, rotate: -7 },
    box(-22, -22, 44, 44, '#FFE066', 3),
    line('M-11 0L-3 9L12 -9', '#23B76D', 5),
  ),
  mascot([284, 252, 0.84], 'calm', ['down', 'down']),
  box(0, 252, 375, 80, '#E8B77E') + box(0, 312, 375, 20, '#C8925A'),
  box(226, 204, 116, 72, '#E7EBF2', 9) +
    box(212, 272, 144, 10, '#B9C2D2', 5) +
    dot(284, 240, 10, '#B9C2D2'),
  emoji('hot-beverage', 186, 256, 50),
  emoji('potted-plant', 52, 218, 92),
  emoji('tomato', 126, 284, 40),
)

/**
 * Positions inside mirrored are those before it is applied, so edit them in that layout. The
 * blanket follows the mascot and covers it up to about y = 213. Its 12 dots form two rows of 6,
 * the second 28 lower and shifted 12 sideways.
 */
const bedroom = scene(
  ground('#FFE27A'),
  box(0, 274, 375, 58, '#F0B45A'),
  mirrored(
    398,
    box(224, 32, 122, 136, WHITE, 10) + box(232, 40, 106, 120, '#9CD8FF', 5),
    dot(304, 80, 26, '#FFB02E') + cloud(274, 130, 0.7),
    line('M285 40V160M232 104H338', WHITE, 5),
    shape('M212 26H250Q248 100 220 120Q228 150 226 184H212Z', '#FF8F70') +
      shape('M358 26H320Q322 100 350 120Q342 150 344 184H358Z', '#FF8F70'),
    line('M204 26H366', '#B5773F', 6),
    faint(0.25, shape('M232 60L285 160L190 332H0V210Z', WHITE)),
    box(22, 150, 208, 130, '#B5773F', 34),
    box(40, 182, 172, 50, WHITE, 22),
    mascot([126, 240, 0.9], 'joy', ['high', 'high']),
    shape('M26 222Q126 204 226 222L252 310H0Z', '#5B8DEF'),
    repeat(12, index =>
      dot(
        36 + (index % 6) * 34 + Math.floor(index / 6) * 12,
        260 + Math.floor(index / 6) * 28,
        5,
        '#BBD2FF',
      ),
    ),
    line('M28 226Q126 208 224 226', WHITE, 18),
    line('M284 250L276 304M336 250L344 304', '#8A5630', 7) + box(266, 242, 90, 12, '#B5773F', 6),
    emoji('glass-of-milk', 290, 221, 46) + emoji('red-apple', 331, 226, 36),
  ),
)

export const indoorSets: Pictures = {
  recommendRoutineImageMaritOlsande: filmSet,
  recommendRoutineImageLisetMaraud: paintersStudio,
  recommendRoutineImageTeodorBrask: library,
  recommendRoutineImageClean: laundryRoom,
  recommendRoutineImageHygiene: bath,
  recommendRoutineImageDiet: saladTable,
  recommendRoutineImageBeauty: spaDay,
  recommendRoutineImageWork: office,
  recommendRoutineImageNiceMorning: bedroom,
}
