import { type Arm, type Face, figure } from './mascot-parts'
import { type Drawing, type Pictures, picture } from './picture'
import { emoji, placed } from './shapes'

interface Card {
  /** Ground, a lighter spot behind the mascot, the floor. */
  colors: readonly [string, string, string]
  face: Face
  arms: [Arm, Arm]
  held?: string
  /** Beside the mascot, left and right, and two small ones above. */
  objects: [string, string, string?, string?]
}

const lemon = ['#FFF0B8', '#FFF8DC', '#FFE285'] as const
const mint = ['#CFF5E0', '#E7FBF0', '#A8E9C5'] as const
const sky = ['#D3E8FF', '#EAF4FF', '#AED2FA'] as const
const rose = ['#FFDDE6', '#FFEEF3', '#FFC0D0'] as const
const lilac = ['#E6DDFF', '#F3EEFF', '#CFBFFA'] as const
const peach = ['#FFE0CF', '#FFF0E7', '#FFC7A8'] as const

const scene = ({ colors: [ground, spot, floor], face, arms, held, objects }: Card): Drawing => {
  const [left, right, aboveLeft, aboveRight] = objects
  return {
    viewBox: '0 0 375 332',
    body: `<rect width="375" height="332" fill="${ground}"/><circle cx="188" cy="150" r="122" fill="${spot}"/>
      <path d="M0 262Q94 238 188 252T375 244V332H0Z" fill="${floor}"/>
      ${aboveLeft ? emoji(aboveLeft, 66, 88, 52, { rotate: -10 }) : ''}
      ${aboveRight ? emoji(aboveRight, 310, 82, 52, { rotate: 10 }) : ''}
      ${placed(figure(face, ...arms, held && emoji(held, 100, 163, 70)), { x: 94, y: 78, scale: 0.94 })}
      ${emoji(left, 60, 232, 92)}${emoji(right, 316, 232, 92)}`,
  }
}

const card = (
  colors: Card['colors'],
  face: Face,
  arms: Card['arms'],
  objects: Card['objects'],
  held?: string,
) => picture(375, 332, scene({ colors, face, arms, held, objects }), 2)

const relaxed: Card['arms'] = ['down', 'down']
const cheering: Card['arms'] = ['high', 'high']
const holding: Card['arms'] = ['belly', 'belly']
const waving: Card['arms'] = ['down', 'high']

const routineSets: Pictures = {
  recommendRoutineImageDiet: card(mint, 'cheerful', relaxed, ['green-salad', 'avocado', 'droplet']),
  recommendRoutineImageWork: card(
    sky,
    'calm',
    holding,
    ['hot-beverage', 'spiral-calendar', 'light-bulb'],
    'laptop',
  ),
  recommendRoutineImageTitanMorning: card(peach, 'content', relaxed, [
    'bed',
    'teacup-without-handle',
    undefined,
    'sun',
  ]),
  recommendRoutineImageMiracleMorning: card(lemon, 'joy', cheering, [
    'alarm-clock',
    'open-book',
    undefined,
    'sun',
  ]),
  recommendRoutineImageWorkOut: card(sky, 'joy', cheering, [
    'running-shoe',
    'droplet',
    'stopwatch',
  ]),
  recommendRoutineImageNiceMorning: card(lemon, 'cheerful', waving, [
    'croissant',
    'glass-of-milk',
    'sun',
  ]),
  recommendRoutineImageMindCare: card(lilac, 'asleep', holding, [
    'candle',
    'potted-plant',
    'crescent-moon',
    'leaf-fluttering-in-wind',
  ]),
  recommendRoutineImageSelfCare: card(
    rose,
    'content',
    holding,
    ['bathtub', 'bouquet', 'sparkles'],
    'red-heart',
  ),
  recommendRoutineImageBeauty: card(rose, 'joy', relaxed, [
    'lotion-bottle',
    'mirror',
    'sparkles',
    'droplet',
  ]),
  recommendRoutineImageClean: card(mint, 'cheerful', waving, ['bucket', 'broom', 'sparkles']),
  recommendRoutineImageHygiene: card(sky, 'content', relaxed, [
    'soap',
    'toothbrush',
    'bubbles',
    'sparkles',
  ]),
  recommendRoutineImagePet: card(
    peach,
    'joy',
    ['out', 'out'],
    ['dog-face', 'cat-face', 'paw-prints', 'bone'],
  ),
  recommendRoutineImageTeodorBrask: card(lilac, 'calm', waving, [
    'briefcase',
    'rocket',
    'chart-increasing',
  ]),
  recommendRoutineImageLisetMaraud: card(
    peach,
    'cheerful',
    holding,
    ['bouquet', 'hot-beverage', 'sun'],
    'open-book',
  ),
  recommendRoutineImageGavrilTennick: card(mint, 'content', waving, [
    'alarm-clock',
    'memo',
    'bullseye',
  ]),
  recommendRoutineImageMaritOlsande: card(sky, 'joy', waving, ['bicycle', 'kiwi-fruit', 'sun']),
}

/** Two music stores, each with a plain mark of its own. */
const store = (color: string, shape: string): Drawing => ({
  viewBox: '0 0 24 24',
  body: `<rect width="24" height="24" rx="7" fill="${color}"/><g fill="none" stroke="#FFF" stroke-width="2.6" stroke-linecap="round" stroke-linejoin="round">${shape}</g>`,
})

const player = (face: Face, x: number, y: number, scale: number, held: string) =>
  placed(figure(face, 'belly', 'belly', emoji(held, 100, 150, 84)), { x, y, scale })

const studio: Drawing = {
  viewBox: '0 0 375 700',
  body: `<rect width="375" height="700" fill="#E6DDFF"/><circle cx="188" cy="180" r="150" fill="#F3EEFF"/><circle cx="188" cy="520" r="150" fill="#F3EEFF"/>
    <path d="M0 322Q94 300 188 312T375 306V350H0Z" fill="#CFBFFA"/><path d="M0 642Q94 620 188 632T375 626V700H0Z" fill="#CFBFFA"/>
    ${player('joy', 82, 106, 1.05, 'musical-keyboard')}${player('content', 82, 426, 1.05, 'guitar')}
    ${emoji('musical-notes', 58, 120, 64)}${emoji('musical-note', 318, 92, 52)}${emoji('headphone', 318, 470, 70)}${emoji('musical-note', 60, 470, 52)}`,
}

const singer: Drawing = {
  viewBox: '0 0 375 300',
  body: `<rect width="375" height="300" fill="#FFDDE6"/><circle cx="188" cy="140" r="118" fill="#FFEEF3"/><path d="M0 244Q94 222 188 234T375 228V300H0Z" fill="#FFC0D0"/>
    ${placed(figure('joy', 'high', 'belly', emoji('microphone', 132, 146, 70)), { x: 88, y: 56 })}
    ${emoji('musical-notes', 58, 110, 62)}${emoji('sparkles', 322, 96, 54)}`,
}

const giftCard: Drawing = {
  viewBox: '0 0 335 140',
  body: `<rect width="335" height="140" fill="#CFF5E0"/><circle cx="270" cy="30" r="90" fill="#E7FBF0"/>
    ${placed(`<rect x="-74" y="-44" width="148" height="88" rx="12" fill="#18CD72"/><path d="M-74 -6H74" stroke="#FFF" stroke-width="9"/><path d="M-38 -44V44" stroke="#FFF" stroke-width="9"/>${emoji('ribbon', -38, -6, 44)}`, { x: 116, y: 70, rotate: -8 })}
    ${placed(figure('joy', 'high', 'high'), { x: 206, y: 22, scale: 0.56 })}`,
}

export const discoverPictures: Pictures = {
  ...routineSets,
  musicPromoThumbnail: card(
    lilac,
    'joy',
    holding,
    ['headphone', 'musical-notes', 'musical-note'],
    'guitar',
  ),
  musicPromoDetailTop: card(lilac, 'content', cheering, [
    'musical-keyboard',
    'studio-microphone',
    'musical-notes',
    'musical-note',
  ]),
  musicPromoDetail: picture(375, 700, studio, 2),
  musicPromoVarneoLogo: picture(24, 24, store('#7A6BE8', '<path d="M6 8L10.5 17L18 7"/>')),
  musicPromoOstrelLogo: picture(24, 24, store('#FF8A5C', '<circle cx="12" cy="12" r="5.5"/>')),
  musicPromoSinger: picture(375, 300, singer, 2),
  recruitThumbnailImage: card(lemon, 'cheerful', waving, [
    'megaphone',
    'artist-palette',
    'star',
    'star',
  ]),
  recruitHeaderImage: card(
    lemon,
    'joy',
    holding,
    ['artist-palette', 'video-camera', 'star', 'light-bulb'],
    'laptop',
  ),
  recruitGiftCardImage: picture(335, 140, giftCard),
  ghostViralThumbnail: card(
    lilac,
    'shy',
    ['mouth', 'mouth'],
    ['ghost', 'candle', 'crescent-moon', 'ghost'],
  ),
  viralContentLifeStyleImage: card(
    mint,
    'calm',
    ['down', 'high'],
    ['house', 'puzzle-piece', 'light-bulb', 'magnifying-glass-tilted-left'],
  ),
  viralContentsSelfcareTestImage: card(
    rose,
    'content',
    holding,
    ['bathtub', 'clipboard', 'sparkles', 'teddy-bear'],
    'sparkling-heart',
  ),
}
