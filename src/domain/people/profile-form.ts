/** Limits for what people write about themselves. */
import type { UserProfile } from './user-profile'

export const LONGEST = { nickname: 12, introduction: 120, searchname: 10 }

export const isWellFormedSearchname = (text: string): boolean => /^[a-z0-9_]+$/.test(text)

/** Two patterns for JavaScript and the access rules: invisible characters, and the app's name. */
export const INVISIBLE = '[\\p{Z}\\p{Cc}\\p{Cf}\\p{M}\u115f\u1160\u2800\u3164\uffa0]'
export const APP_NAME = 'dayvantor|데이밴터|デイバンター'

export const namesApp = (name: string): boolean => new RegExp(APP_NAME, 'i').test(name)

export const isNickname = (name: string): boolean =>
  name.replace(new RegExp(INVISIBLE, 'gu'), '') !== '' && !namesApp(name)

function joinWhatFits(parts: string[]): string {
  let fit = ''
  for (const part of parts) {
    if (fit.length + part.length > LONGEST.nickname) break
    fit += part
  }
  return fit
}

/**
 * Shortens the name from a sign-in provider to its first words. If the first word is too long, only
 * its parts before a hyphen are used, or else its first letters. Returns an empty text if the
 * result cannot be a nickname.
 */
export function fitNickname(name: string): string {
  const whole = name.trim()
  const fit =
    joinWhatFits(whole.split(/(?=\s)/)) ||
    joinWhatFits(whole.split(/(?=-)/)) ||
    joinWhatFits([...whole])
  return isNickname(fit) ? fit.trim() : ''
}

/** Names from before the access rules checked them can be longer or empty. */
const LONGEST_SHOWN_NAME = 40
const NAMELESS = '👤'

/** The cloud can contain texts of any length, and these appear in titles, toasts and dialogs. */
export const clipProfile = (profile: UserProfile): UserProfile =>
  profile.copyWith({
    nickname: isNickname(profile.nickname)
      ? [...profile.nickname].slice(0, LONGEST_SHOWN_NAME).join('')
      : NAMELESS,
    introduction: profile.introduction.slice(0, LONGEST.introduction),
  })
