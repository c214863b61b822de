import { onDocumentWritten } from 'firebase-functions/v2/firestore'
import { asText } from '#/domain/typed-fields'
import { dropFromLists } from './curated-people'
import { deleteFound } from './records'
import { claimSearchId } from './search-ids'
import { database } from './setup'

/** Runs for every change of a profile, and reads nothing for most. */
export const followProfile = onDocumentWritten(
  { document: 'users/{uid}', retry: true },
  async ({ params: { uid }, data }) => {
    const { before, after } = data!
    if (!after.exists) {
      // Without its sender a message would speak for nobody.
      await deleteFound(database.collection('notifications').where('from', '==', uid))
      return
    }
    if (after.get('isPrivate') === true && before.get('isPrivate') !== true) {
      await dropFromLists(uid)
      const suggestions = database.collectionGroup('following_suggestions')
      await deleteFound(suggestions.where('userUid', '==', uid))
    }
    if (after.get('searchname') !== before.get('searchname'))
      await claimSearchId(uid, asText(before.get('searchname')))
  },
)
