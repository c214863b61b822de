import { Notification, NotificationType } from '#/domain/people/notifications'
import type { UserProfile } from '#/domain/people/user-profile'
import { writeText } from './inbox-texts'

/**
 * Writes to both sides of an accepted invitation, in their languages. Each message comes from the
 * other person and not from the app, because it contains a name that a stranger has chosen.
 */
export function writeInvitationMessages(
  invitee: UserProfile,
  inviter: UserProfile,
): Notification[] {
  const now = new Date()
  const names = { invitee: invitee.nickname, inviter: inviter.nickname }
  const tell = (
    receiver: UserProfile,
    other: UserProfile,
    key: `HELPERS_NOTIFICATION_${'INVITEE' | 'INVITER'}_CONTENT`,
  ) =>
    new Notification({
      to: receiver.userUid,
      from: other.userUid,
      title: other.nickname,
      content: writeText(receiver.language, key, names),
      extra: { userUid: other.userUid },
      isRead: false,
      silent: false,
      visible: true,
      type: NotificationType.InviteFriend,
      createdAt: now,
      updatedAt: now,
    })
  return [
    tell(inviter, invitee, 'HELPERS_NOTIFICATION_INVITEE_CONTENT'),
    tell(invitee, inviter, 'HELPERS_NOTIFICATION_INVITER_CONTENT'),
  ]
}
