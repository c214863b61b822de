/** The limits of what people write about themselves. */
import type { UserProfile } from './user-profile'

export const LONGEST = { nickname: 12, introduction: 120, searchname: 10 }

export const isWellFormedSearchname = (text: string): boolean => /^[a-z0-9_]+$/.test(text)

/** Signs that show nothing, as both JavaScript and the access rules read them. */
export const UNSEEN = '[\\p{Z}\\p{Cc}\\p{Cf}\\p{M}\u115f\u1160\u2800\u3164\uffa0]'
/** Who is called so would speak for the app. */
export const APP_NAME = 'dayvantor'

/** Whether the access rules let anybody take this name. */
export function isNickname(name: string): boolean {
  const seen = name.replace(new RegExp(UNSEEN, 'gu'), '').toLowerCase()
  return seen !== '' && !seen.includes(APP_NAME)
}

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
const NAMELESS = '👤'

/** The cloud stores texts of any length; these go into titles, toasts and dialogs. */
export const clipProfile = (profile: UserProfile): UserProfile =>
  profile.copyWith({
    nickname: isNickname(profile.nickname)
      ? [...profile.nickname].slice(0, LONGEST_SHOWN_NAME).join('')
      : NAMELESS,
    introduction: profile.introduction.slice(0, LONGEST.introduction),
  })
