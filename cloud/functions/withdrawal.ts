import { ownCall } from './calls'
import { noInput } from './input'
import { deleteFound, userAt } from './records'
import { accounts, database } from './setup'

/**
 * Nothing of a person stays but the account, disabled: by it the sign-in screens recognise somebody
 * who left. The session lasts until the app has signed out.
 */
export const deleteUser = ownCall(noInput, async uid => {
  const mentions: [collection: string, field: string][] = [
    ['user_followers', 'followerUserUid'],
    ['user_followers', 'followingUserUid'],
    ['notifications', 'to'],
    ['notifications', 'from'],
    ['push_tokens', 'userUid'],
    ['peers', 'userUid'],
    ['peers_v2', 'userUid'],
    ['affiliate_event_infos', 'userUid'],
  ]
  await Promise.all([
    database.recursiveDelete(userAt(uid)),
    database.recursiveDelete(database.doc(`airbridge_profiles/${uid}`)),
    ...mentions.map(([collection, field]) =>
      deleteFound(database.collection(collection).where(field, '==', uid)),
    ),
    ...['following_suggestions', 'party_members'].map(name =>
      deleteFound(database.collectionGroup(name).where('userUid', '==', uid)),
    ),
  ])
  await accounts.updateUser(uid, { disabled: true })
})
