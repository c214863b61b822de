/** Converts personal details from Kakao's format to the profile's format. */
import { Gender } from '#/domain/enums'

/** "+82 10-1234-5678" becomes "01012345678". */
export const formatKakaoPhoneNumber = (number?: string | null): string | null =>
  number ? `0${number.replace(/\D/g, '').slice(2)}` : null

export function formatKakaoGender(gender?: string | null): Gender | null {
  if (gender === null) return null
  if (gender === 'MALE') return Gender.Male
  return gender === 'FEMALE' ? Gender.Female : Gender.Others
}

/** A birthday is `MMdd`. */
export const getMonthWithBirthday = (birthday?: string | null): string | null =>
  birthday ? birthday.slice(0, 2) : null

export const getDayWithBirthday = (birthday?: string | null): string | null =>
  birthday ? birthday.slice(2) : null
