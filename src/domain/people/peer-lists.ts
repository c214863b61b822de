/** Decides who appears in the lists of other people, and in which order. */
import { isValidDateString } from '#/domain/dates'
import type { UserProfile } from './user-profile'

const bestCount = (user: UserProfile): number =>
  Math.max(user.accRoutineSuccessCount, user.accRetrospectSuccessCount)

/** People who are online come first, sorted by their best count. The others keep their order. */
export const sortUsers = (users: readonly UserProfile[]): UserProfile[] => [
  ...users.filter(user => user.isOnline).sort((one, other) => bestCount(other) - bestCount(one)),
  ...users.filter(user => !user.isOnline),
]

/** Leaves out the viewer and the people whom they have blocked. */
export const listFor = <Person extends { userUid: string }>(
  viewer: UserProfile,
  people: readonly Person[],
): Person[] =>
  people.filter(
    ({ userUid }) => userUid !== viewer.userUid && !viewer.blockedUserUids.includes(userUid),
  )

interface StripSource {
  viewer: UserProfile
  followings: readonly UserProfile[]
  feed: readonly UserProfile[]
  /** People hidden by the operators, and people who have blocked the viewer. */
  hidden: readonly string[]
}

/** The followed people, then the feed. Null if there are too few to replace a cached strip. */
export function composeStrip({ viewer, followings, feed, hidden }: StripSource) {
  const people = new Map<string, UserProfile>()
  for (const user of [...followings, ...feed])
    if (user.userUid !== viewer.userUid && !people.has(user.userUid)) people.set(user.userUid, user)
  if (people.size < 2) return null
  return listFor(viewer, [...people.values()]).filter(({ userUid }) => !hidden.includes(userUid))
}

/** The decade of a `yyyy-MM-dd` date, such as 1990 for 1994. */
export const getBirthEra = (birthdate: string): number | undefined =>
  isValidDateString(birthdate) ? Number(`${birthdate.slice(0, 3)}0`) : undefined

const sanitizePhoneNumber = (number: string): string =>
  number.replaceAll('-', '').replace('+82', '0')

/** Only Korean mobile numbers are uploaded. */
export const pickMobiles = (numbers: readonly string[]): string[] =>
  numbers.map(sanitizePhoneNumber).filter(number => number.startsWith('010'))
