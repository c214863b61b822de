/** Push messages to a person, in the form that the app reads. */

import { chunkArray } from '#/domain/lists'
import { NotificationType } from '#/domain/people/notifications'
import type { UserProfile } from '#/domain/people/user-profile'
import { sendPush } from './push'
import { writeMany } from './records'
import { database } from './setup'

export interface PersonalMessage {
  /** Messages with the same id replace each other, so that a repeated run is not seen twice. */
  id: string
  type: NotificationType
  title?: string
  body?: string
  extra?: object
}

type Switch = Extract<keyof UserProfile, `${string}AlarmEnabled`>

/** Kinds that are not named here cannot be switched off. */
const switches: Partial<Record<NotificationType, Switch>> = {
  [NotificationType.Morning]: 'morningAlarmEnabled',
  [NotificationType.Evening]: 'eveningAlarmEnabled',
  [NotificationType.WeeklyRetrospect]: 'weeklyRetrospectAlarmEnabled',
  [NotificationType.BadgeUpgrade]: 'badgeUpgradeAlarmEnabled',
  [NotificationType.BadgeUpgradeImminent]: 'badgeUpgradeImminentAlarmEnabled',
  [NotificationType.BadgeDowngradeImminent]: 'badgeDowngradeImminentAlarmEnabled',
  [NotificationType.Retention]: 'retentionAlarmEnabled',
  [NotificationType.Weekend]: 'weekendAlarmEnabled',
  [NotificationType.Reaction]: 'reactionAlarmEnabled',
  [NotificationType.HabitAlarm]: 'routineAlarmEnabled',
  [NotificationType.RoutineAlarm]: 'routineAlarmEnabled',
}

const MESSAGES_AT_ONCE = 500

export async function notify(receiver: UserProfile, message: PersonalMessage): Promise<void> {
  const { id, type, title, body, extra } = message
  const alarmSwitch = switches[type]
  if (alarmSwitch && receiver[alarmSwitch] === false) return
  const devices = await database
    .collection('push_tokens')
    .where('userUid', '==', receiver.userUid)
    .where('isActive', '==', true)
    .select()
    .get()
  const data = {
    extra: JSON.stringify({ ...extra, type }),
    amplitudeEventParams: JSON.stringify({
      Type: type,
      SentAt: new Date().toISOString(),
      receiverUid: receiver.userUid,
    }),
  }
  const messages = devices.docs.map(({ id: token }) => ({
    token,
    notification: { title, body },
    data,
    android: { priority: 'high' as const, notification: { tag: id } },
    // The header takes at most 64 bytes.
    apns: { headers: { 'apns-collapse-id': id.slice(-64) } },
  }))
  const gone = (await Promise.all(chunkArray(messages, MESSAGES_AT_ONCE).map(sendPush))).flat()
  await writeMany(writer => {
    for (const token of gone)
      writer.update(database.doc(`push_tokens/${token}`), {
        isActive: false,
        updatedAt: new Date(),
      })
  })
}
