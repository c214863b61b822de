/*
 * Composes the promotional illustrations from scenery shapes, emoji and the mascot. Each scene
 * lists its layers from back to front, so reordering the arguments changes what covers what.
 * Backgrounds are laid out for a frame 375 wide and 332 high, and some shapes run past it on
 * purpose to be cut at the edge. Helpers for repeated props draw around a local origin and are
 * moved and tilted as a group.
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
  oval,
  rays,
  repeat,
  ring,
  scene,
  shadow,
  shape,
  sparkle,
  stars,
  WHITE,
} from './scenery'
import { emoji } from './shapes'

/**
 * Uses the mascot's coordinates and is symmetric about x = 100. T mirrors the control point (28,
 * 8) to (172, 8), so both halves of the band match. The cups come later and cover its ends.
 */
const headphones =
  line('M32 104Q28 8 100 8T168 104', '#FFF3DF', 9) +
  box(16, 84, 26, 48, '#FF5C8A', 13) +
  box(158, 84, 26, 48, '#FF5C8A', 13)

/**
 * The grooves have radii 70 to 142 in steps of 18, inside the disc of 160. The center label
 * follows the light wedges, so it hides the point where they meet.
 */
const record = scene(
  ground('#FF9F45'),
  dot(120, 150, 160, '#24202B'),
  repeat(5, index => ring(120, 150, 70 + index * 18, 70 + index * 18, '#463F52', 2)),
  faint(0.1, shape('M120 150L20 26L80 -4ZM120 150L220 274L160 304Z', WHITE)),
  dot(120, 150, 52, '#FFE066') + dot(120, 150, 7, '#24202B'),
  dot(334, 38, 20, '#FFF3DF') + line('M334 38L268 44L216 86', '#FFF3DF', 8),
  mascot([278, 312, 0.84], 'joy', ['up', 'out'], { rotate: 8, worn: headphones }),
  emoji('musical-notes', 332, 112, 46),
)

/**
 * The bar tops vary through a remainder: 220, 173, 216, 169 and so on. At 140 high, even the
 * highest bar reaches past y = 244, where the stage floor covers its foot.
 */
const stage = scene(
  ground('#2A1B5E', '#6A3FB5'),
  faint(0.3, shape('M30 0L170 260H330Z', '#FF8FD0'), shape('M360 0L170 260H340Z', '#7BE0FF')),
  repeat(13, index => box(8 + index * 28, 220 - ((index * 47) % 90), 20, 140, '#7F5BD1', 6)),
  box(0, 244, 375, 88, '#1B1140') + oval(272, 252, 84, 13, '#FFE9A8'),
  mascot([272, 250, 0.8], 'joy', ['belly', 'high'], { held: emoji('guitar', 92, 146, 110) }),
  sparkle(110, 70, 12) + sparkle(176, 104, 7),
)

/**
 * Everything in the group is relative to the phone's center, so the phone, mascot and button tilt
 * together.
 */
const onAir = scene(
  ground('#7C5CF0'),
  rays(188, 156, 12, '#8B6EF5'),
  line('M188 280V340', '#24202B', 12),
  ring(188, 156, 130, 130, '#FFF6D8', 18),
  group(
    { x: 188, y: 160, rotate: -6 },
    box(-72, -124, 144, 248, '#24202B', 22),
    box(-64, -116, 128, 232, '#FFE9A8', 15),
    dot(-44, -96, 6, '#E8563F'),
    mascot([0, 62, 0.64], 'cheerful', ['down', 'high']),
    dot(0, 90, 16, WHITE),
    dot(0, 90, 12, '#E8563F'),
  ),
  heart(316, 246, 26, '#FF5C8A', 14) +
    heart(344, 192, 15, '#FF9DBB', -10) +
    sparkle(40, 50, 18, '#FFE066'),
)

/**
 * The colored square is inset 8 at the sides and top but 28 at the bottom, like an instant photo.
 * Its center is (0, -6), which is where the emoji subjects are placed.
 */
const snapshot = (x: number, y: number, rotate: number, color: string, subject: string) =>
  group(
    { x, y, rotate },
    box(-56, -62, 112, 132, WHITE, 5),
    box(-48, -54, 96, 96, color),
    subject,
    dot(0, -60, 6, '#E8563F'),
  )

const pinboard = scene(
  ground('#F0B45A'),
  snapshot(92, 122, -10, '#BFEAF7', emoji('running-shoe', 0, -6, 66)),
  snapshot(196, 104, 5, '#FFC9DA', emoji('hot-beverage', 0, -6, 66)),
  snapshot(180, 268, -6, '#D9C8FF', emoji('open-book', 0, -6, 66)),
  snapshot(304, 190, 9, '#FFE9A8', mascot([0, 38, 0.48], 'joy', ['up', 'up'])),
)

/**
 * The firs share the hill's color, so they merge with it into one silhouette.
 */
const hauntedHill = scene(
  ground('#1C1238', '#4A2A72'),
  stars(20, 170, 3),
  dot(250, 120, 92, '#F5EFC9'),
  shape('M0 250Q130 206 375 264V332H0Z', '#150D29'),
  fir(24, 250, 1.9, '#150D29') + fir(352, 266, 1.2, '#150D29'),
  emoji('ghost', 246, 138, 156, { rotate: 8 }),
  faint(0.25, oval(110, 300, 84, 16, '#FFD466')),
  mascot([106, 300, 0.68], 'worried', ['mouth', 'mouth'], { rotate: -7 }),
  emoji('candle', 186, 282, 46),
)

/**
 * The board is drawn with its tip to the right; flip turns it around and reverses the tilt. Boards
 * are 50 high and stand 58 apart on the post, which leaves gaps of 8.
 */
const signboard = (y: number, color: string, object: string, flip = false) =>
  group(
    { x: 250, y, flip, rotate: flip ? 4 : -4 },
    shape('M-56 -25H66L92 0L66 25H-56Z', color),
    emoji(object, 10, 0, 40),
  )

const crossroads = scene(
  ground('#A8E6F0', '#EFFBE8'),
  cloud(70, 56, 1),
  box(0, 220, 375, 112, '#9AD868'),
  shape('M40 332L110 270L0 232V220H30L160 252L330 220H375V230L206 276L210 332Z', '#F6E3B4'),
  line('M250 36V290', '#8A5630', 12),
  signboard(68, '#FF8F70', 'sun') +
    signboard(126, '#5B6BD6', 'crescent-moon', true) +
    signboard(184, '#FFE066', 'running-shoe'),
  shadow(96, 306, 52),
  mascot([96, 304, 0.78], 'calm', ['down', 'mouth'], { rotate: -5 }),
)

/**
 * The group turns around (188, 400), below the frame, so different angles fan the cards out. A
 * card's center is 286 above that point; at 21 degrees it moves about 102 sideways and 19 down.
 */
const playingCard = (rotate: number, color: string, object: string) =>
  group(
    { x: 188, y: 400, rotate },
    box(-56, -366, 112, 160, WHITE, 12),
    box(-48, -358, 96, 144, color, 7),
    emoji(object, 0, -290, 72),
  )

/**
 * The upright card is last of the three so that it lies on top of the fan.
 */
const pickACard = scene(
  ground('#1F8F7A'),
  playingCard(-21, '#BFEAF7', 'bathtub') +
    playingCard(21, '#FFE9A8', 'teddy-bear') +
    playingCard(0, '#FFC9DA', 'sparkling-heart'),
  mascot([188, 382, 1], 'cheerful', ['high', 'high']),
  sparkle(44, 278, 14, '#FFE066') + sparkle(334, 286, 11, '#FFE066'),
)

export const promotionScenes: Pictures = {
  musicPromoThumbnail: record,
  musicPromoDetailTop: stage,
  recruitThumbnailImage: onAir,
  recruitHeaderImage: pinboard,
  ghostViralThumbnail: hauntedHill,
  viralContentLifeStyleImage: crossroads,
  viralContentsSelfcareTestImage: pickACard,
}
