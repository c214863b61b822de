import { HttpsError } from 'firebase-functions/v2/https'
import { chunkArray } from '#/domain/lists'
import { FollowingSuggestion, MOST_CONTACTS } from '#/domain/people/social-profiles'
import { UserProfile } from '#/domain/people/user-profile'
import { ownCall } from './calls'
import { fields, listOf, text } from './input'
import { list, userAt, writeMany } from './records'
import { database } from './setup'

const VALUES_PER_QUERY = 30
const QUERIES_AT_ONCE = 10
/** Enough to try a large address book again, and too few to find a number by trying. */
const NUMBERS_PER_DAY = 5000

async function spendAllowance(uid: string, numbers: number): Promise<void> {
  const allowance = userAt(uid).collection('allowances').doc('contacts')
  // The server's day: the person's own could be moved.
  const day = new Date().toISOString().slice(0, 10)
  await database.runTransaction(async transaction => {
    const stored = await transaction.get(allowance)
    const used = (stored.get('day') === day ? stored.get('used') : 0) + numbers
    if (used > NUMBERS_PER_DAY)
      throw new HttpsError('resource-exhausted', 'Too many numbers for one day.')
    transaction.set(allowance, { day, used })
  })
}

/** Profiles keep numbers as people typed them: with hyphens or without. */
function spellings(mobile: string): string[] {
  const digits = mobile.replace(/\D/g, '')
  return digits ? [digits, digits.replace(/^(\d{3})(\d{3,4})(\d{4})$/, '$1-$2-$3')] : []
}

async function findByMobiles(mobiles: string[]): Promise<UserProfile[]> {
  const values = [...new Set(mobiles.flatMap(spellings))]
  const numbers = database.collectionGroup('privates').where('name', '==', 'mobile').select()
  const uids: string[] = []
  for (const chunks of chunkArray(chunkArray(values, VALUES_PER_QUERY), QUERIES_AT_ONCE)) {
    const found = await Promise.all(chunks.map(chunk => numbers.where('value', 'in', chunk).get()))
    // Diaries have `privates` too, under an id of their writer's choice.
    const owners = found.flatMap(({ docs }) => docs.map(({ ref }) => ref.parent.parent!))
    uids.push(...owners.filter(({ parent }) => parent.path === 'users').map(({ id }) => id))
  }
  const pages = chunkArray([...new Set(uids)], VALUES_PER_QUERY).map(chunk =>
    list(UserProfile, database.collection('users').where('userUid', 'in', chunk)),
  )
  return (await Promise.all(pages)).flat()
}

/** Suggests the people whose numbers are in the caller's contacts, in place of earlier ones. */
export const initializeFollowingSuggestions = ownCall(
  fields({ mobiles: listOf(text, MOST_CONTACTS) }),
  async (uid, { mobiles }) => {
    await spendAllowance(uid, mobiles.length)
    const people = (await findByMobiles(mobiles)).filter(({ userUid }) => userUid !== uid)
    const suggestions = userAt(uid).collection('following_suggestions')
    const former = await suggestions.select().get()
    const current = new Set(people.map(({ userUid }) => userUid))
    await writeMany(writer => {
      for (const { id, ref } of former.docs) if (!current.has(id)) writer.delete(ref)
      for (const [order, person] of people.entries()) {
        const suggestion = new FollowingSuggestion({
          ...person,
          followerUserUid: uid,
          order,
          routineCategories: [],
          // The caller knows the number; nothing else private is theirs to know.
          email: '',
          mobile: '',
          birthdate: '',
        })
        writer.set(suggestions.doc(person.userUid), suggestion.data())
      }
    })
    return { size: people.length }
  },
)
