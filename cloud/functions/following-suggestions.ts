import { chunkArray } from '#/domain/lists'
import { FollowingSuggestion } from '#/domain/people/social-profiles'
import { UserProfile } from '#/domain/people/user-profile'
import { ownCall } from './calls'
import { fields, listOf, text } from './input'
import { list, userAt, writeMany } from './records'
import { database } from './setup'

const VALUES_PER_QUERY = 30

/** Profiles keep numbers as people typed them: with hyphens or without. */
function spellings(mobile: string): string[] {
  const digits = mobile.replace(/\D/g, '')
  return digits ? [digits, digits.replace(/^(\d{3})(\d{3,4})(\d{4})$/, '$1-$2-$3')] : []
}

async function findByMobiles(mobiles: string[]): Promise<UserProfile[]> {
  const values = [...new Set(mobiles.flatMap(spellings))]
  const found = await Promise.all(
    chunkArray(values, VALUES_PER_QUERY).map(chunk =>
      database
        .collectionGroup('privates')
        .where('name', '==', 'mobile')
        .where('value', 'in', chunk)
        .get(),
    ),
  )
  const uids = found.flatMap(({ docs }) => docs.map(({ ref }) => ref.parent.parent!.id))
  const pages = chunkArray([...new Set(uids)], VALUES_PER_QUERY).map(chunk =>
    list(UserProfile, database.collection('users').where('userUid', 'in', chunk)),
  )
  return (await Promise.all(pages)).flat()
}

/** Suggests the people whose numbers are in the caller's contacts, in place of earlier ones. */
export const initializeFollowingSuggestions = ownCall(
  fields({ mobiles: listOf(text) }),
  async (uid, { mobiles }) => {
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
