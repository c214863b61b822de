import type { DocumentSnapshot, QueryDocumentSnapshot } from 'firebase-admin/firestore'
import { HttpsError } from 'firebase-functions/v2/https'
import { chunkArray, groupBy } from '#/domain/lists'
import { FollowingSuggestion, MOST_CONTACTS } from '#/domain/people/social-profiles'
import { blankPrivates, UserProfile } from '#/domain/people/user-profile'
import { asNumber, asText } from '#/domain/typed-fields'
import { findWelcoming } from './blocks'
import { ownCall } from './calls'
import { fields, listOf, text } from './input'
import { rateLimitOf, spendOnNew } from './rate-limits'
import { findProfile, list, readBounded, takeAll, userAt, writeMany } from './records'
import { accounts, database } from './setup'

const VALUES_PER_QUERY = 30
const QUERIES_AT_ONCE = 10
const DAY = 86_400_000

/** Too few to find somebody's number by guessing. */
const NUMBERS_PER_DAY = 5000
/** New accounts cost nothing, so they can look up only one address book a day. */
const NUMBERS_PER_NEW_DAY = MOST_CONTACTS
const DAYS_NEW = 7

async function findLimit(uid: string): Promise<number> {
  const { metadata } = await accounts.getUser(uid)
  const isNew = Date.now() - Date.parse(metadata.creationTime) < DAYS_NEW * DAY
  return isNew ? NUMBERS_PER_NEW_DAY : NUMBERS_PER_DAY
}

/** Repeated numbers are free. Above the limit none are looked up: partial results would mislead. */
async function spendLimit(uid: string, numbers: string[]): Promise<void> {
  if (!(await findProfile(uid)))
    throw new HttpsError('failed-precondition', 'Create a profile first.')
  if (!(await spendOnNew(rateLimitOf(uid, 'contacts'), numbers, await findLimit(uid))))
    throw new HttpsError('resource-exhausted', 'Too many numbers for one day.')
}

const digitsOf = (mobile: string): string => mobile.replace(/\D/g, '')
/** The longest phone numbers have fifteen digits. */
const isNumber = (digits: string): boolean => /^\d{1,15}$/.test(digits)

/** Profiles keep numbers as people typed them: with hyphens or without. */
const spellings = (digits: string): string[] => [
  digits,
  digits.replace(/^(\d{3})(\d{3,4})(\d{4})$/, '$1-$2-$3'),
]

/** Numbers are not verified. A family can share a number, and strangers can claim it. */
const PEOPLE_PER_NUMBER = 3
const CLAIMS_PER_NUMBER = 20
const REACH = { documents: 1000, bytes: 200_000 }

/** Prefers people with many green days, which new accounts cannot have, then early claims. */
async function findLikeliest(claimants: string[]): Promise<string[]> {
  if (claimants.length <= PEOPLE_PER_NUMBER) return claimants
  const fieldMask = ['accRoutineSuccessCount']
  const profiles = await database.getAll(...claimants.map(userAt), { fieldMask })
  const greenDays = (profile: DocumentSnapshot) => asNumber(profile.get(fieldMask[0]!))
  return profiles
    .sort((one, other) => greenDays(other) - greenDays(one))
    .slice(0, PEOPLE_PER_NUMBER)
    .map(({ id }) => id)
}

async function findOwners(found: QueryDocumentSnapshot[]): Promise<string[]> {
  const numbers = groupBy(found, stored => digitsOf(asText(stored.get('value'))))
  const claimants = [...numbers.values()].map(claims =>
    claims
      .sort((a, b) => (a.updateTime.valueOf() < b.updateTime.valueOf() ? -1 : 1))
      .slice(0, CLAIMS_PER_NUMBER)
      .map(({ ref }) => ref.parent.parent!.id),
  )
  return (await Promise.all(claimants.map(findLikeliest))).flat()
}

async function findByMobiles(mobiles: string[]): Promise<string[]> {
  const values = mobiles.flatMap(spellings)
  const numbers = database.collectionGroup('privates').where('name', '==', 'mobile').select('value')
  const uids: string[] = []
  for (const chunks of chunkArray(chunkArray(values, VALUES_PER_QUERY), QUERIES_AT_ONCE)) {
    const found = await Promise.all(
      chunks.map(chunk => readBounded(numbers.where('value', 'in', chunk), REACH)),
    )
    // Other documents can have the same `name`, but only `privates/mobile` of a profile counts.
    const isClaim = ({ id, ref }: QueryDocumentSnapshot) =>
      id === 'mobile' && ref.parent.parent!.parent.path === 'users'
    uids.push(...(await findOwners(found.flat().filter(isClaim))))
  }
  return [...new Set(uids)]
}

/**
 * Replaces the caller's suggestions with the people in their contacts, except private accounts and
 * people who have blocked the caller.
 */
export const initializeFollowingSuggestions = ownCall(
  fields({ mobiles: listOf(text, MOST_CONTACTS) }),
  async (uid, { mobiles }) => {
    const numbers = [...new Set(mobiles.map(digitsOf))].filter(isNumber)
    await spendLimit(uid, numbers)
    const owners = (await findByMobiles(numbers)).filter(userUid => userUid !== uid)
    const found = await findWelcoming(uid, owners)
    const suggestions = userAt(uid).collection('following_suggestions')
    const current = new Set<string>()
    for (const chunk of chunkArray(found, VALUES_PER_QUERY)) {
      const profiles = database.collection('users').where('userUid', 'in', chunk)
      const people = await list(UserProfile, profiles)
      await writeMany(writer => {
        for (const person of people) {
          if (person.isPrivate) continue
          const suggestion = new FollowingSuggestion({
            ...person,
            followerUserUid: uid,
            order: current.size,
            routineCategories: [],
            // The caller knows the number, but must not learn other private values.
            ...blankPrivates,
          })
          writer.set(suggestions.doc(person.userUid), suggestion.data())
          current.add(person.userUid)
        }
      })
    }
    await takeAll(suggestions.select(), page =>
      writeMany(writer => {
        for (const { id, ref } of page) if (!current.has(id)) writer.delete(ref)
      }),
    )
    return { size: current.size }
  },
)
