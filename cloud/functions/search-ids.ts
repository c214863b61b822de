/**
 * By their search id people are found and invited, so each belongs to one person:
 * `search_ids/{id}` says to whom, as long as their profile has it. The form asks whether one is
 * free, but two can ask at once, and a stranger's client need not ask.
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

/** An id from before there were claims belongs to whoever else has it. */
async function findHolder(transaction: Transaction, id: string, uid: string) {
  const claim = await transaction.get(claimOf(id))
  if (claim.exists) return claim.get('userUid') as string
  const same = database.collection('users').where('searchname', '==', id).select().limit(2)
  return (await transaction.get(same)).docs.find(other => other.id !== uid)?.id ?? uid
}

/** Whoever comes second keeps their former id, or gets a new one. */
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
