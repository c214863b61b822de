import { Language } from '#/domain/language'
import { Notification, NotificationType } from '#/domain/people/notifications'
import type { UserProfile } from '#/domain/people/user-profile'
import danish from '#/localization/tables/da/texts.json'
import english from '#/localization/tables/en/social.json'
import korean from '#/localization/tables/ko/social.json'

type Texts = Pick<typeof english, `HELPERS_NOTIFICATION_${'INVITEE' | 'INVITER'}_CONTENT`>

/** The tables that have these texts; the others fall back to English, as in the app. */
const tables: Partial<Record<Language, Texts>> = { [Language.KO]: korean, [Language.DA]: danish }

/** Tells both sides of an accepted invitation, in the invited person's language. */
export function writeInvitationMessages(
  invitee: UserProfile,
  inviter: UserProfile,
): Notification[] {
  const texts = { ...english, ...tables[invitee.language] }
  const now = new Date()
  const tell = (receiver: UserProfile, other: UserProfile, text: string) =>
    new Notification({
      to: receiver.userUid,
      from: '',
      content: text.replace(/\{invite[er]\}/g, () => other.nickname),
      extra: { userUid: other.userUid },
      isRead: false,
      silent: false,
      visible: true,
      type: NotificationType.InviteFriend,
      createdAt: now,
      updatedAt: now,
    })
  return [
    tell(inviter, invitee, texts.HELPERS_NOTIFICATION_INVITEE_CONTENT),
    tell(invitee, inviter, texts.HELPERS_NOTIFICATION_INVITER_CONTENT),
  ]
}
