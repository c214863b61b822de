/*
 * Draws the music promotion and the gift card, and joins them with the routine sets and promotion
 * scenes from other modules into one table. The scenes are layered SVG: background first, then the
 * mascot, then loose emoji on top. Names must differ across the joined tables, since a later entry
 * replaces an earlier one.
 */
import { type Face, figure } from './mascot-parts'
import { type Drawing, type Pictures, picture } from './picture'
import { promotionScenes } from './promotion-scenes'
import { indoorSets } from './routine-sets-indoors'
import { outdoorSets } from './routine-sets-outdoors'
import { emoji, placed } from './shapes'

/**
 * The shape is drawn as a white outline without filling, so a circle passed in becomes a ring.
 */
const store = (color: string, shape: string): Drawing => ({
  viewBox: '0 0 24 24',
  body: `<rect width="24" height="24" rx="7" fill="${color}"/><g fill="none" stroke="#FFF" stroke-width="2.6" stroke-linecap="round" stroke-linejoin="round">${shape}</g>`,
})

/**
 * The held emoji uses the mascot's own coordinates, so it moves and scales with the figure. Both
 * hands rest on the belly and are drawn over it, which makes the figure seem to hold it.
 */
const player = (face: Face, x: number, y: number, scale: number, held: string) =>
  placed(figure(face, 'belly', 'belly', emoji(held, 100, 150, 84)), { x, y, scale })

/**
 * Two scenes stacked in one tall picture. At scale 1.05, x = 82 puts the mascot's middle at 82 +
 * 105 = 187, the centre of the 375 width.
 */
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

/**
 * The card is drawn around its own origin, from -74 to 74 and -44 to 44, so that it tilts about
 * its centre. The ribbon sits where the two bands cross, at (-38, -6).
 */
const giftCard: Drawing = {
  viewBox: '0 0 335 140',
  body: `<rect width="335" height="140" fill="#CFF5E0"/><circle cx="270" cy="30" r="90" fill="#E7FBF0"/>
    ${placed(`<rect x="-74" y="-44" width="148" height="88" rx="12" fill="#18CD72"/><path d="M-74 -6H74" stroke="#FFF" stroke-width="9"/><path d="M-38 -44V44" stroke="#FFF" stroke-width="9"/>${emoji('ribbon', -38, -6, 44)}`, { x: 116, y: 70, rotate: -8 })}
    ${placed(figure('joy', 'high', 'high'), { x: 206, y: 22, scale: 0.56 })}`,
}

export const discoverPictures: Pictures = {
  ...indoorSets,
  ...outdoorSets,
  ...promotionScenes,
  musicPromoDetail: picture(375, 700, studio, 2),
  musicPromoVarneoLogo: picture(24, 24, store('#7A6BE8', '<path d="M6 8L10.5 17L18 7"/>')),
  musicPromoOstrelLogo: picture(24, 24, store('#FF8A5C', '<circle cx="12" cy="12" r="5.5"/>')),
  musicPromoSinger: picture(375, 300, singer, 2),
  recruitGiftCardImage: picture(335, 140, giftCard),
}
