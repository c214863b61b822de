/** How a name looks to others: like nothing at all, or like the app's. */

/** Signs that show nothing, as both JavaScript and the access rules read them. */
export const UNSEEN = '[\\p{Z}\\p{Cc}\\p{Cf}\\p{M}\u115f\u1160\u2800\u3164\uffa0]'
const dropUnseen = (name: string): string => name.replace(new RegExp(UNSEEN, 'gu'), '')

/** Whether the access rules let anybody take this name. */
export const isSeen = (name: string): boolean => dropUnseen(name) !== ''

/** These turn the direction of writing: what is read is another name than what is written. */
const TURNS = /[\u202a-\u202e\u2066-\u2069]/

/** What the app is called in other scripts. */
const APP_NAMES = ['데이밴터', 'デイバンター']
const A = 'aаɑαᴀคꭺꓮᗅᗩ₳🅐🅰🇦'
/** The letters of its Latin name, each with signs that pass for it. */
const LATIN_NAME = [
  'dԁԃđðɗɖձძᴅꭰꮷꓒꓓᗞᗪ∂🅓🅳🇩',
  A,
  'yуүұɣɏʏɥγυყץꭹꮍꓬ🅨🆈🇾',
  'vѵνʋᴠטꮩꓦᐯᐺ√🅥🆅🇻',
  A,
  'nпոռղνηɴɲɳƞภꓠᑎ₦🅝🅽🇳',
  'tтҭτᴛƭƚʈŧⱦէꭲꓔ₮🅣🆃🇹',
  'o0оοօσөøᴏסဝ〇ꓳꮎⲟ🅞🅾🇴',
  'rгғяᴦʀɍɽɾɼրꭱꮢꓣᖇ🅡🆁🇷',
]
/** People's own names have up to five in common with it, as Αναγνώστου does. */
const ENOUGH = 6

const isAlike = (sign: string, index: number): boolean => LATIN_NAME[index]!.includes(sign)

/** No list of such signs is complete: any others may stand among them, except Latin letters. */
const isLikeLatinName = (signs: string[]): boolean =>
  signs.length === LATIN_NAME.length &&
  signs.filter(isAlike).length >= ENOUGH &&
  signs.every((sign, index) => isAlike(sign, index) || !/[a-z]/.test(sign))

/** Without capitals or another width, and without marks and signs between the letters. */
const fold = (text: string): string => text.normalize('NFKD').toLowerCase()
const bare = (text: string): string => fold(text).replace(/[^\p{L}0]|[\u115f\u1160]/gu, '')

/** Whether somebody with this name, or search id, would speak for the app, or could. */
export const namesApp = (name: string): boolean =>
  TURNS.test(name) ||
  APP_NAMES.some(known => bare(name).includes(bare(known))) ||
  // A sign can also stand for a letter.
  [bare(name), dropUnseen(fold(name))].some(text => {
    const signs = Array.from(text)
    return signs.some((_, start) => isLikeLatinName(signs.slice(start, start + LATIN_NAME.length)))
  })
