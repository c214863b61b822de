/** The limits of what people write about themselves. */
import type { UserProfile } from './user-profile'

export const LONGEST = { nickname: 12, introduction: 120, searchname: 10 }

export const isWellFormedSearchname = (text: string): boolean => /^[a-z0-9_]+$/.test(text)

/** Signs that show nothing, as both JavaScript and the access rules read them. */
export const UNSEEN = '[\\p{Z}\\p{Cc}\\p{Cf}\\p{M}\u115f\u1160\u2800\u3164\uffa0]'
/** Whether the access rules let anybody take this name. */
export const isSeen = (name: string): boolean => name.replace(new RegExp(UNSEEN, 'gu'), '') !== ''

/** What the app is called in any language. */
const APP_NAMES = ['dayvantor', '데이밴터', 'デイバンター']
/** What passes for a letter of its Latin name, from other scripts for the most part. */
const LOOKALIKES: Partial<Record<string, string>> = {
  ...{ a: 'аαɑᴀ', d: 'ԁđᴅ', n: 'пνηոɴ', o: '0оοօøᴏ' },
  ...{ r: 'гʀ', t: 'тτᴛ', v: 'ѵνᴠ', y: 'уүγυʏ' },
}

/** Its bare letters: without marks, signs between them, capitals or another width. */
const fold = (text: string): string =>
  text
    .normalize('NFKD')
    .toLowerCase()
    .replace(/[^\p{L}0]|[\u115f\u1160]/gu, '')

const likeAppName = new RegExp(
  APP_NAMES.map(name =>
    Array.from(fold(name), letter => `[${letter}${LOOKALIKES[letter] ?? ''}]`).join(''),
  ).join('|'),
)

/** Whether somebody with this name, or search id, would speak for the app. */
export const namesApp = (name: string): boolean => likeAppName.test(fold(name))

export const isNickname = (name: string): boolean => isSeen(name) && !namesApp(name)

/** As much as a profile takes of the name that a sign-in provider knows; nothing, if it cannot be one. */
export function fitNickname(name: string): string {
  let fit = ''
  for (const letter of name.trim()) {
    if (fit.length + letter.length > LONGEST.nickname) break
    fit += letter
  }
  return isNickname(fit) ? fit.trim() : ''
}

/** Names from before the access rules judged them may be longer, or none. */
const LONGEST_SHOWN_NAME = 40
export const NAMELESS = '👤'

/** The cloud stores texts of any length; these go into titles, toasts and dialogs. */
export const clipProfile = (profile: UserProfile): UserProfile =>
  profile.copyWith({
    nickname: isNickname(profile.nickname)
      ? [...profile.nickname].slice(0, LONGEST_SHOWN_NAME).join('')
      : NAMELESS,
    introduction: profile.introduction.slice(0, LONGEST.introduction),
  })
