/*
 * Builds seven outdoor scenes as SVG strings while the module loads. In each call to scene the
 * arguments are painted in order, so an earlier layer is covered by a later one, and swapping two
 * of them changes what is hidden. Coordinates are scene units, except inside a group or mirrored
 * call, and in the drawings handed to the mascot, which use its own units. Because the scenes run
 * at load time, the small helpers and props have to stand above the scene that uses them, and an
 * unknown emoji name stops the import with an error.
 */
import type { Pictures } from './picture'
import {
  box,
  cloud,
  dot,
  faint,
  fir,
  ground,
  group,
  heart,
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
  stars,
  WHITE,
} from './scenery'
import { emoji } from './shapes'

/**
 * Everything but the background is mirrored at 412, so a local x lands at 412 - x: the mascot's
 * 124 becomes 288, to the right of 230 as the header needs. The seven foam dots alternate between
 * y 252 and 245 and are painted after the falling water, whose lower edge at 256 they hide.
 */
const waterfall = scene(
  ground('#BFEAF7', '#F0FBF6'),
  mirrored(
    412,
    dot(312, 66, 46, '#FFF3BF') + dot(312, 66, 30, '#FFD24D'),
    shape('M170 240L268 104L310 160L340 128L375 170L420 130V240Z', '#8FBBD6'),
    shape('M268 104L292 136L276 132L266 144L256 130L244 137Z', WHITE),
    fir(262, 246, 0.9, '#2F7F78') + fir(306, 250, 1.25, '#256B68') + fir(352, 246, 1, '#2F7F78'),
    shape('M0 0H196L210 70L200 120L226 190L232 260H0Z', '#44617A'),
    shape('M0 60L44 90L30 170L52 260H0Z', '#36506A'),
    box(0, 240, 412, 92, '#3FB4DC'),
    box(70, 0, 104, 256, '#9BE2F8'),
    line('M88 0V70M112 30V110M136 0V50M158 40V130M86 110V190', WHITE, 5),
    repeat(7, index => dot(56 + index * 22, 252 - (index % 2) * 7, 17, WHITE)),
    oval(124, 282, 70, 20, '#36506A'),
    mascot([124, 278, 0.78], 'joy', ['high', 'high']),
    line('M48 150l-12 -12M200 146l12 -14M210 176l16 -6M40 184l-15 -4', WHITE, 5),
    line('M232 282h54M286 306h56M30 316h48', '#BDEEFC', 4),
  ),
)

/**
 * Only the tree is mirrored: its trunk moves from 312 to 400 - 312 = 88, away from the mascot. The
 * red line from (248, 205) to (214, 243) joins the mascot to the dog with fixed points, so moving
 * either of them means moving its ends too.
 */
const park = scene(
  ground('#C9EEFF', '#F4FCFF'),
  cloud(70, 52, 0.9) + cloud(176, 30, 0.55),
  shape('M0 160Q90 110 200 152T375 138V332H0Z', '#B4E278'),
  shape('M0 210Q170 160 375 196V332H0Z', '#84CE58'),
  shape('M0 262Q150 250 375 236V296Q170 312 0 324Z', '#F6E3B4'),
  mirrored(
    400,
    line('M312 190V100M312 148L338 122', '#8A5630', 14),
    dot(312, 66, 52, '#3E9F55') + dot(268, 94, 34, '#4DB262') + dot(354, 96, 36, '#4DB262'),
    dot(296, 56, 6, '#FF7F6B') + dot(338, 84, 6, '#FF7F6B') + dot(268, 98, 6, '#FF7F6B'),
  ),
  shadow(310, 232, 44) + shadow(214, 290, 40),
  mascot([308, 230, 0.68], 'joy', ['out', 'up'], { rotate: -5 }),
  emoji('dog', 214, 252, 88),
  line('M248 205Q232 226 214 243', '#E8563F', 4),
  emoji('butterfly', 210, 110, 36, { rotate: 18 }),
  dot(126, 300, 10, '#D9F23F') + line('M119 294q8 5 5 15', WHITE, 2),
  emoji('tulip', 286, 316, 28) + emoji('blossom', 340, 304, 26),
)

/**
 * The group scales and then shifts its content, which puts the mascot's 214 at 82 + 214 × 0.86,
 * about 266. The light lines follow the corners of the stair shape, 38 across and 30 up for each
 * step; the last is 100 long because the top step is wider.
 */
const summit = scene(
  ground('#F2566B', '#FF9F5A', '#FFE29A'),
  faint(0.14, rays(272, 128, 16, WHITE)),
  dot(272, 128, 84, '#FFE9A8'),
  shape('M0 230L58 168L120 236L300 240L346 190L375 214V332H0Z', '#C9567A'),
  cloud(44, 244, 1.3, '#FFD9C0') + cloud(348, 246, 1.1, '#FFD9C0'),
  // Five steps for five habits.
  group(
    { x: 82, y: 30, scale: 0.86 },
    shape('M20 360V306H58V276H96V246H134V216H172V186H276L310 262L375 360Z', '#5B2C6B'),
    shape('M276 186L310 262L375 360H250L270 258L246 186Z', '#452058'),
    repeat(5, index =>
      line(`M${22 + index * 38} ${306 - index * 30}h${index === 4 ? 100 : 34}`, '#FFC98A', 5),
    ),
    line('M268 184V62', '#452058', 5) +
      shape('M270 62Q294 54 306 66T334 70L322 86L334 102Q314 108 300 98T270 98Z', WHITE),
    mascot([214, 184, 0.62], 'joy', ['high', 'up']),
  ),
  line('M84 104q9 -9 16 1q7 -10 16 -1M122 74q7 -7 12 1q5 -8 12 -1', '#5B2C6B', 3),
)

/**
 * Drawn in the mascot's coordinates, where its standing point is (100, 190). The handle and the
 * spout come before the body, which covers their inner ends.
 */
const wateringCan = group(
  { x: 212, y: 122, rotate: -24 },
  ring(-24, 0, 16, 17, '#E8A21F', 7),
  line('M20 10L54 -6', '#FFC933', 10),
  box(-22, -24, 50, 50, '#FFC933', 9),
)

/**
 * Mirrored at the exact scene width, so the mascot's 82 becomes 293. The can turns and scales with
 * the mascot, which brings its spout to about (209, 224) before mirroring; the blue drops beside
 * it have fixed points and must be moved by hand if the mascot or the can moves.
 */
const heartGarden = scene(
  ground('#D9C8FF', '#F6E6FF'),
  mirrored(
    375,
    faint(
      0.7,
      line(
        'M14 280V120Q14 16 188 16T361 120V280M14 120H361M100 280V32M276 280V32M188 16V280',
        WHITE,
        4,
      ),
    ),
    box(0, 272, 375, 60, '#A98BE0'),
    line('M284 250Q270 190 282 130', '#3E9F55', 9),
    shape('M278 214Q312 168 346 186Q326 224 278 214Z', '#4DB262') +
      shape('M276 186Q236 184 228 152Q268 146 276 186Z', '#4DB262'),
    heart(282, 98, 62, '#FF5C8A', 8),
    line('M246 78q4 -14 16 -12', '#FFC2D4', 6),
    shadow(284, 304, 44) + shadow(84, 302, 54),
    shape('M250 254H318L308 304H260Z', '#E9825A') + box(243, 240, 82, 19, '#F59B73', 6),
    mascot([82, 300, 0.8], 'content', ['down', 'out'], { held: wateringCan }),
    line('M222 224l6 5M236 226l6 7M220 238l4 7', '#5BAEEF', 4),
    heart(56, 86, 14, '#FF9DBB', -16) +
      heart(146, 62, 19, '#FF9DBB', 10) +
      heart(184, 118, 10, '#FF9DBB'),
  ),
)

/**
 * `x` is the left wall and `top` the height of the eaves. The roof rises 24 above that in the
 * middle of the 54 units of width, so house(150, 282) has its peak at (177, 258).
 */
const house = (x: number, top: number) =>
  shape(`M${x} 332V${top}l27 -24l27 24V332Z`, '#3B3480') +
  box(x + 20, top + 8, 14, 18, '#554D9E', 2)

/**
 * The clock's twelve marks are one small bar turned around (96, 118) in steps of 30 degrees; index
 * 3 points right, at three o'clock. The thin hand points up and the thick one down, which reads
 * six o'clock. The fixed seed keeps the stars in place from build to build.
 */
const beforeDawn = scene(
  ground('#171A4D', '#40398F', '#C56FA8', '#FFC08A'),
  stars(34, 150, 7),
  emoji('crescent-moon', 316, 60, 58),
  dot(292, 236, 66, '#FFE3A0'),
  house(150, 282) + house(196, 262),
  box(42, 62, 108, 270, '#241F5C') + shape('M30 66L96 6L162 66Z', '#171445'),
  dot(96, 118, 40, '#FFEFB8'),
  repeat(12, index => group({ x: 96, y: 118, rotate: index * 30 }, box(-1, -36, 2, 6, '#241F5C'))),
  line('M96 92V118', '#241F5C', 4) + line('M96 118V137', '#241F5C', 6),
  shape('M208 332V276L244 240H375V332Z', '#171445'),
  box(320, 270, 26, 32, '#FFD466', 4) + line('M333 270V302M320 286H346', '#171445', 3),
  mascot([292, 246, 0.68], 'content', ['belly', 'belly'], {
    held: emoji('open-book', 100, 158, 80),
  }),
)

/**
 * In the mascot's coordinates as well, so it tilts and scales with the runner that wears it.
 */
const headband =
  shape('M41 72Q100 52 159 72L165 86Q100 66 35 86Z', WHITE) +
  line('M38 79Q100 59 162 79', '#2F5FD0', 4) +
  line('M38 78L12 66M38 80L10 86', WHITE, 7)

/**
 * The lanes lie 62 apart at the left edge and 72 at the right, so they fan out. The chequered band
 * needs its odd number of columns: with three, index 3 starts the second row in the other colour,
 * while an even number would give stripes.
 */
const runningTrack = scene(
  ground('#E4573D'),
  shape('M0 0H375V26Q150 40 0 150Z', '#4DB262'),
  repeat(5, index =>
    line(
      `M-6 ${154 + index * 62}Q${150 + index * 14} ${40 + index * 66} 381 ${26 + index * 72}`,
      '#FFF1E6',
      5,
    ),
  ),
  group(
    { x: 306, y: 36, rotate: -7 },
    repeat(48, index =>
      box((index % 3) * 19, Math.floor(index / 3) * 19, 19, 19, index % 2 ? '#24202B' : WHITE),
    ),
  ),
  emoji('stopwatch', 56, 52, 66, { rotate: -12 }),
  shadow(276, 274, 54),
  line('M142 176H192M124 206H184M154 236H196', '#FFD27A', 7),
  cloud(200, 270, 0.55, '#FFD9C0'),
  mascot([270, 252, 0.82], 'cheerful', ['out', 'high'], { rotate: 12, worn: headband }),
  emoji('droplet', 226, 96, 24, { rotate: 110 }),
)

/**
 * The arc takes the long way round an ellipse centred near the origin, which leaves a narrow wedge
 * open as the notch.
 */
const lilyPad = (x: number, y: number, scale: number) =>
  group({ x, y, scale }, shape('M0 0L40 14A60 19 0 1 1 56 7Z', '#59B86E'))

/**
 * The stalk starts at 340, below the scene's edge at 332, so its rounded foot is out of sight. The
 * brown head hangs 26 down from the tip.
 */
const reed = (x: number, top: number) =>
  line(`M${x} 340Q${x - 4} 250 ${x + 6} ${top}`, '#0F4A45', 4) +
  line(`M${x + 6} ${top}l-2 26`, '#8A5630', 10)

/**
 * The three rings share the mascot's point and widen from 104 to 142 and 180. The water starts at
 * 172, above the banks' lower edge at 176, so no gap shows between them.
 */
const pond = scene(
  ground('#DDF3E4', '#A8DCC8'),
  dot(284, 112, 76, '#FBFDEB'),
  shape('M0 176V112Q40 70 84 128T170 176Z', '#8CCBB4') +
    shape('M375 176V96Q334 64 296 126T214 176Z', '#79BFA8'),
  box(0, 172, 375, 160, '#1F7A70'),
  faint(
    0.3,
    repeat(3, index => ring(284, 232, 104 + index * 38, 28 + index * 15, WHITE, 2.5)),
  ),
  oval(284, 230, 76, 19, '#8FD67E'),
  mascot([284, 232, 0.72], 'asleep', ['out', 'out']),
  lilyPad(196, 300, 0.9) + lilyPad(150, 200, 0.5) + lilyPad(320, 304, 0.6),
  emoji('lotus', 192, 278, 60),
  reed(18, 166) + reed(38, 200) + reed(56, 232),
  emoji('leaf-fluttering-in-wind', 66, 52, 40),
)

/**
 * The keys are all that an importer sees. The scene constants are not exported and can be renamed
 * freely, the keys cannot.
 */
export const outdoorSets: Pictures = {
  recommendRoutineImageGavrilTennick: waterfall,
  recommendRoutineImagePet: park,
  recommendRoutineImageTitanMorning: summit,
  recommendRoutineImageSelfCare: heartGarden,
  recommendRoutineImageMiracleMorning: beforeDawn,
  recommendRoutineImageWorkOut: runningTrack,
  recommendRoutineImageMindCare: pond,
}
