import type { DocumentSnapshot } from 'firebase-admin/firestore'
import { onDocumentWritten } from 'firebase-functions/v2/firestore'
import { changedFields, pickFields } from '#/domain/changes'
import { asDate, type StoredValues } from '#/domain/record'
import { asText } from '#/domain/typed-fields'
import { dropFromLists } from './curated-people'
import { deleteFormerPicture } from './pictures'
import { deleteFound, takeAll, updateStored, writeMany } from './records'
import { claimSearchId } from './search-ids'
import { database } from './setup'

/** Fields that are copied into the lists in which people find others. */
const TOLD = ['nickname', 'searchname', 'introduction', 'profileImage', 'urls', 'job']

const toldIn = (profile: DocumentSnapshot) => ({
  data: () => pickFields(profile.data() ?? {}, TOLD),
})

/** Tolerance for differences between the cloud's own clocks. */
const CLOCKS_APART = 60_000

async function changeCopies(uid: string, changes: StoredValues): Promise<void> {
  const lists = [
    database.collection('peers_v2'),
    database.collection('peers'),
    database.collectionGroup('following_suggestions'),
  ]
  for (const copies of lists)
    await takeAll(copies.where('userUid', '==', uid).select(), page =>
      writeMany(writer => {
        for (const { ref } of page) writer.update(ref, changes)
      }),
    )
}

/** Runs for every change of a profile, so most changes must not cost any reads. */
export const followProfile = onDocumentWritten(
  { document: 'users/{uid}', retry: true },
  async ({ params: { uid }, data }) => {
    const { before, after } = data!
    if (!after.exists) {
      // The messages of a deleted person would have no sender.
      await deleteFound(database.collection('notifications').where('from', '==', uid))
      return
    }
    if (after.get('isPrivate') === true && before.get('isPrivate') !== true) {
      await updateStored(after.ref, { isOnline: false })
      await dropFromLists(uid)
      const suggestions = database.collectionGroup('following_suggestions')
      await deleteFound(suggestions.where('userUid', '==', uid))
    }
    // Searches sort by this date, so a date in the future would put somebody on top.
    const lastOnline = asDate(after.get('lastOnline'))
    if (lastOnline && lastOnline.getTime() > Date.now() + CLOCKS_APART)
      await updateStored(after.ref, { lastOnline: new Date() })
    if (after.get('searchname') !== before.get('searchname'))
      await claimSearchId(uid, asText(before.get('searchname')))
    const changed = before.exists ? changedFields(toldIn(before), toldIn(after)) : []
    if (changed.length > 0) await changeCopies(uid, pickFields(after.data()!, changed))
    if (changed.includes('profileImage'))
      await deleteFormerPicture(uid, asText(before.get('profileImage')), after.updateTime!.toDate())
  },
)
