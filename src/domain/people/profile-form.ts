/** The limits of what people write about themselves. */
import { isSeen, namesApp } from './seen-name'
import type { UserProfile } from './user-profile'

export const LONGEST = { nickname: 12, introduction: 120, searchname: 10 }

export const isWellFormedSearchname = (text: string): boolean => /^[a-z0-9_]+$/.test(text)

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
