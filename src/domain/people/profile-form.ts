/** The limits of what people write about themselves. */
import type { UserProfile } from './user-profile'

export const LONGEST = { nickname: 12, introduction: 120, searchname: 10 }

export const isWellFormedSearchname = (text: string): boolean => /^[a-z0-9_]+$/.test(text)

/** As much as a profile takes of the name that a sign-in provider knows. */
export function fitNickname(name: string): string {
  let fit = ''
  for (const letter of name.trim()) {
    if (fit.length + letter.length > LONGEST.nickname) break
    fit += letter
  }
  return fit.trim()
}

/** Names from before the access rules had the form's bound may be longer. */
const LONGEST_SHOWN_NAME = 40

/** The cloud stores texts of any length; these go into titles, toasts and dialogs. */
export const clipProfile = (profile: UserProfile): UserProfile =>
  profile.copyWith({
    nickname: [...profile.nickname].slice(0, LONGEST_SHOWN_NAME).join(''),
    introduction: profile.introduction.slice(0, LONGEST.introduction),
  })
