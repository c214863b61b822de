import { onDocumentUpdated } from 'firebase-functions/v2/firestore'
import { dropFromLists } from './curated-people'
import { claimPicture } from './pictures'

/** Runs for every change of a profile, and reads nothing for most. */
export const followProfile = onDocumentUpdated(
  { document: 'users/{uid}', retry: true },
  async ({ params, data }) => {
    const { before, after } = data!
    if (after.get('isPrivate') === true && before.get('isPrivate') !== true)
      await dropFromLists(params.uid)
    if (after.get('profileImage') !== before.get('profileImage'))
      await claimPicture(params.uid, after.get('profileImage'))
  },
)
