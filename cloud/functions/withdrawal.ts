import { randomUUID } from 'node:crypto'
import { onDocumentCreated } from 'firebase-functions/v2/firestore'
import { onSchedule } from 'firebase-functions/v2/scheduler'
import { mapAtOnce } from './at-once'
import { ownCall } from './calls'
import { noInput } from './input'
import { deletePictures } from './pictures'
import { deletePresence } from './presence'
import { deleteFound, deleteTree, userAt } from './records'
import { accounts, database } from './setup'
import { isAddressProven } from './sign-in'

/** Tokens stay valid for up to an hour after their account is gone. */
const SESSION_OUTLASTS = 70 * 60_000
const PEOPLE_PER_RUN = 500

const withdrawals = database.collection('withdrawals')

async function deleteAllOf(uid: string): Promise<void> {
  const mentions: [collection: string, field: string][] = [
    ['user_followers', 'followerUserUid'],
    ['user_followers', 'followingUserUid'],
    ['notifications', 'to'],
    ['notifications', 'from'],
    ['notifications', 'extra.userUid'],
    ['push_tokens', 'userUid'],
    ['search_ids', 'userUid'],
    ['peers', 'userUid'],
    ['peers_v2', 'userUid'],
    ['affiliate_event_infos', 'userUid'],
    ['deleted_items', 'userUid'],
  ]
  await Promise.all([
    deleteTree(userAt(uid)),
    deleteTree(database.doc(`airbridge_profiles/${uid}`)),
    deletePictures(uid),
    deletePresence(uid),
    ...mentions.map(([collection, field]) =>
      deleteFound(database.collection(collection).where(field, '==', uid)),
    ),
    ...['following_suggestions', 'party_members'].map(name =>
      deleteFound(database.collectionGroup(name).where('userUid', '==', uid)),
    ),
  ])
}

/**
 * Keeps only the disabled account, so that the sign-in screens recognise people who left. An
 * unverified address can belong to somebody else, so it is released.
 */
async function disableAccount(uid: string): Promise<void> {
  // The account is disabled first. Otherwise its address could still change after it is read.
  const changes = { disabled: true, displayName: null, photoURL: null }
  const account = await accounts.updateUser(uid, changes)
  if (account.email && !(await isAddressProven(account)))
    await accounts.updateUser(uid, { email: `${randomUUID()}@withdrawn.invalid` })
}

/** The session stays valid until the app has signed out. */
export const deleteUser = ownCall(noInput, async uid => {
  await withdrawals.doc(uid).set({ createdAt: new Date() })
})

/** A trigger, because deleting years of records takes too long for a call and must be retried. */
export const carryOutWithdrawal = onDocumentCreated(
  { document: 'withdrawals/{uid}', retry: true },
  async ({ params: { uid } }) => {
    await Promise.all([disableAccount(uid), deleteAllOf(uid)])
  },
)

/** Deletes what devices wrote between the withdrawal and the end of their sessions. */
export const finishWithdrawals = onSchedule(
  { schedule: '*/15 * * * *', timeZone: 'UTC' },
  async () => {
    const over = withdrawals.where('createdAt', '<', new Date(Date.now() - SESSION_OUTLASTS))
    const { docs } = await over.limit(PEOPLE_PER_RUN).get()
    const { failures } = await mapAtOnce(docs, 5, async ({ id, ref }) => {
      // Moves this account to the end of the queue, so that a failure does not block the others.
      await ref.update({ createdAt: new Date() })
      await deleteAllOf(id)
      await ref.delete()
    })
    if (failures) throw new Error(`${failures} withdrawals were not finished.`)
  },
)
