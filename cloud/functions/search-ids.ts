/**
 * Keeps search ids unique, because people are found and invited by them. `search_ids/{id}` stores
 * who has claimed an id. A claim is valid while that person's profile has the id. The form's own
 * check is not enough: two people can check at the same time, and modified clients can skip it.
 */
import { randomUUID } from 'node:crypto'
import type { Transaction } from 'firebase-admin/firestore'
import { isWellFormedSearchname, namesApp } from '#/domain/people/profile-form'
import { asText } from '#/domain/typed-fields'
import { isDocumentId } from './input'
import { userAt } from './records'
import { database } from './setup'

const claimOf = (id: string) => database.collection('search_ids').doc(id)

const isValid = (id: string): boolean =>
  isWellFormedSearchname(id) && isDocumentId(id) && !namesApp(id)

/** Older ids have no claim. They belong to the other person who has them, if any. */
async function findHolder(transaction: Transaction, id: string, uid: string) {
  const claim = await transaction.get(claimOf(id))
  if (claim.exists) return claim.get('userUid') as string
  const same = database.collection('users').where('searchname', '==', id).select().limit(2)
  return (await transaction.get(same)).docs.find(other => other.id !== uid)?.id ?? uid
}

/** If the id is taken, the person keeps their former one or gets a random one. */
export const claimSearchId = (uid: string, former: string): Promise<void> =>
  database.runTransaction(async transaction => {
    const profile = await transaction.get(userAt(uid))
    if (!profile.exists) return
    const id = asText(profile.get('searchname'))
    const isFree = async (wanted: string) => {
      if (!isValid(wanted)) return false
      const holder = await findHolder(transaction, wanted, uid)
      return holder === uid || (await transaction.get(userAt(holder))).get('searchname') !== wanted
    }
    if (await isFree(id)) {
      transaction.set(claimOf(id), { userUid: uid })
      return
    }
    const isFormerFree = former !== id && (await isFree(former))
    const searchname = isFormerFree ? former : randomUUID().replaceAll('-', '').slice(-10)
    transaction.set(claimOf(searchname), { userUid: uid })
    transaction.update(profile.ref, { searchname })
  })
