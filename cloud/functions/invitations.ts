import { FieldValue } from 'firebase-admin/firestore'
import { HttpsError } from 'firebase-functions/v2/https'
import { StatisticsName } from '#/domain/lights/statistics'
import { ownCall } from './calls'
import { addToCounter } from './counters'
import { documentId, fields } from './input'
import { userAt } from './records'
import { database } from './setup'

/** A friend who signed up through an invitation counts once for the one who invited. */
export const incrementInviteeCountVer2 = ownCall(
  fields({ inviteeUserUid: documentId, inviterUserUid: documentId }),
  async (uid, { inviteeUserUid, inviterUserUid }) => {
    if (uid !== inviteeUserUid || uid === inviterUserUid)
      throw new HttpsError('permission-denied', 'Only the invited person counts an invitation.')
    const inviter = userAt(inviterUserUid)
    const accepted = userAt(uid).collection('accepted_invitations').doc('first')
    await database.runTransaction(async transaction => {
      const [known, profile] = await transaction.getAll(accepted, inviter)
      if (known!.exists || !profile!.exists) return
      await addToCounter(transaction, inviterUserUid, StatisticsName.inviteeCount)
      transaction.set(accepted, { inviterUserUid, createdAt: new Date() })
      transaction.update(inviter, { inviteeCount: FieldValue.increment(1) })
    })
  },
)
