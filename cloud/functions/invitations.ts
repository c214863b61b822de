/*
 * Accepts an invitation in a single transaction, so that the marker, the inviter's count and the
 * messages are stored together or not at all. The marker has a fixed id below the caller's
 * profile, which is what limits each person to one acceptance. Both profiles are clipped before
 * `writeInvitationMessages` puts their nicknames into the texts.
 */
import { FieldValue } from 'firebase-admin/firestore'
import { HttpsError } from 'firebase-functions/v2/https'
import { StatisticsName } from '#/domain/lights/statistics'
import { clipProfile } from '#/domain/people/profile-form'
import { UserProfile } from '#/domain/people/user-profile'
import { hasBlocked } from './blocks'
import { ownCall } from './calls'
import { addToCounter } from './counters'
import { documentId, fields } from './input'
import { writeInvitationMessages } from './invitation-messages'
import { userAt } from './records'
import { database } from './setup'

/**
 * Counts an accepted invitation once for the inviter and notifies both people. Returns whether the
 * invitation was accepted. Each person can accept only one.
 */
export const incrementInviteeCountVer2 = ownCall(
  fields({ inviteeUserUid: documentId, inviterUserUid: documentId }),
  async (uid, { inviteeUserUid, inviterUserUid }) => {
    if (uid !== inviteeUserUid || uid === inviterUserUid)
      throw new HttpsError('permission-denied', 'Only the invited person counts an invitation.')
    const accepted = userAt(uid).collection('accepted_invitations').doc('first')
    return database.runTransaction(async transaction => {
      // Firestore transactions refuse reads after the first write, so everything the decisions
      // depend on is fetched here.
      const [known, host, guest] = await transaction.getAll(
        accepted,
        userAt(inviterUserUid),
        userAt(uid),
      )
      if (!guest!.exists) throw new HttpsError('failed-precondition', 'Create a profile first.')
      // A repeated call changes nothing. It returns true for the inviter who was accepted before
      // and false for anybody else.
      if (known!.exists) return known!.get('inviterUserUid') === inviterUserUid
      // No marker is written here, so the person can still accept another invitation.
      if (!host!.exists) return false
      const invitee = clipProfile(UserProfile.from(guest!))
      const inviter = clipProfile(UserProfile.from(host!))
      // Blocked people must not notice the block.
      const isWelcome = !(await hasBlocked(inviterUserUid, uid))
      // After a block, the caller still gets the marker, their own message and the result true.
      // Only the inviter's count and message are left out.
      if (isWelcome) {
        await addToCounter(transaction, inviterUserUid, StatisticsName.inviteeCount)
        transaction.update(host!.ref, { inviteeCount: FieldValue.increment(1) })
      }
      transaction.set(accepted, { inviterUserUid, createdAt: new Date() })
      for (const message of writeInvitationMessages(invitee, inviter))
        if (isWelcome || message.to === uid)
          transaction.create(database.collection('notifications').doc(), message.data())
      return true
    })
  },
)
