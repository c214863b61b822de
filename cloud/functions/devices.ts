/** Sends push messages to people's devices, in the format that the app reads. */

import type { DocumentSnapshot, Query } from 'firebase-admin/firestore'
import type { TokenMessage } from 'firebase-admin/messaging'
import { chunkArray, groupBy } from '#/domain/lists'
import { isMuted, NotificationType } from '#/domain/people/notifications'
import { dayAt } from '#/domain/people/person-day'
import type { UserProfile } from '#/domain/people/user-profile'
import { asDate } from '#/domain/record'
import { PUSH_CHANNEL } from '#/platform/push-channel'
import { sendPush } from './push'
import { writeMany } from './records'
import { findLockOuts } from './sessions'
import { database } from './setup'

export interface PersonalMessage {
  /** A message replaces an earlier one with the same id, so a repeated run shows it only once. */
  id: string
  type: NotificationType
  title?: string
  body?: string
  extra?: object
  /** A device that is off until then never shows the message. */
  expiresAt?: Date
}

export interface Delivery {
  receiver: UserProfile
  today: Date
  message: PersonalMessage
}

type Switch = Extract<keyof UserProfile, `${string}AlarmEnabled`>

/** Other types can only be switched off together with all notifications. */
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
  [NotificationType.InviteFriend]: 'reactionAlarmEnabled',
  [NotificationType.HabitAlarm]: 'routineAlarmEnabled',
  [NotificationType.RoutineAlarm]: 'routineAlarmEnabled',
}

const PEOPLE_PER_QUERY = 30
const DEVICES_PER_PERSON = 10

const isWanted = ({ receiver, today, message }: Delivery): boolean =>
  !isMuted(receiver, switches[message.type], today)

const DEVICE_FIELDS = ['userUid', 'createdAt', 'signedInAt']

const activeTokens = database.collection('push_tokens').where('isActive', '==', true)

export const activeDevices = (userUid: string): Query =>
  activeTokens
    .where('userUid', '==', userUid)
    .orderBy('createdAt', 'desc')
    .limit(DEVICES_PER_PERSON)

/** Anyone can register any number of devices. If there are many, each person is queried alone. */
async function findTokens(userUids: string[]) {
  const most = userUids.length * DEVICES_PER_PERSON
  const ofAll = activeTokens.where('userUid', 'in', userUids).select(...DEVICE_FIELDS)
  const { docs } = await ofAll.limit(most + 1).get()
  if (docs.length <= most) return docs
  const found = await Promise.all(
    userUids.map(uid =>
      activeDevices(uid)
        .select(...DEVICE_FIELDS)
        .get(),
    ),
  )
  return found.flatMap(page => page.docs)
}

const createdAt = (device: DocumentSnapshot) => Number(asDate(device.get('createdAt')))

/** The start of the session that registered the device. Older versions do not store it. */
const signedInAt = (device: DocumentSnapshot): number =>
  device.get('signedInAt') * 1000 || device.updateTime!.toMillis()

/**
 * Returns these people's active devices by owner, newest first. Devices of ended sessions are
 * listed separately: they can belong to somebody who was locked out of the account.
 */
async function findDevices(userUids: string[]) {
  const chunks = chunkArray([...new Set(userUids)], PEOPLE_PER_QUERY)
  const found = (await Promise.all(chunks.map(findTokens))).flat()
  const lockOutOf = await findLockOuts([...new Set(found.map(device => device.get('userUid')))])
  const isShutOut = (device: DocumentSnapshot) =>
    signedInAt(device) < Number(lockOutOf(device.get('userUid')))
  const shutOut = found.filter(isShutOut).map(({ id }) => id)
  const devices = groupBy(
    found.filter(({ id }) => !shutOut.includes(id)).sort((a, b) => createdAt(b) - createdAt(a)),
    device => device.get('userUid'),
  )
  return { devices, shutOut }
}

function toPush({ receiver, message }: Delivery, token: string): TokenMessage {
  const { id, type, title, body, extra, expiresAt } = message
  const seconds = expiresAt && Math.max(0, Math.round((expiresAt.getTime() - Date.now()) / 1000))
  const data = {
    extra: JSON.stringify({ ...extra, type }),
    amplitudeEventParams: JSON.stringify({
      Type: type,
      SentAt: new Date().toISOString(),
      receiverUid: receiver.userUid,
    }),
  }
  return {
    token,
    notification: { title, body },
    data,
    android: {
      priority: 'high',
      ttl: seconds && seconds * 1000,
      notification: { tag: id, channelId: PUSH_CHANNEL, defaultSound: true },
    },
    // The header takes at most 64 bytes.
    apns: {
      headers: {
        'apns-collapse-id': id.slice(-64),
        ...(expiresAt && { 'apns-expiration': String(Math.round(expiresAt.getTime() / 1000)) }),
      },
      payload: { aps: { sound: 'default' } },
    },
    webpush: {
      headers: { Urgency: 'high', ...(expiresAt && { TTL: String(seconds) }) },
      // As on phones, a message that replaces another one makes a sound again.
      notification: { tag: id, renotify: true },
    },
  }
}

export async function notify(receiver: UserProfile, message: PersonalMessage): Promise<void> {
  await notifyAll([{ receiver, today: dayAt(receiver, new Date()), message }])
}

/** Returns how many messages the push service refused. */
export async function notifyAll(deliveries: Delivery[]): Promise<number> {
  const wanted = deliveries.filter(isWanted)
  const { devices, shutOut } = await findDevices(wanted.map(({ receiver }) => receiver.userUid))
  const messages = wanted.flatMap(delivery =>
    (devices.get(delivery.receiver.userUid) ?? [])
      .slice(0, DEVICES_PER_PERSON)
      .map(({ id }) => toPush(delivery, id)),
  )
  const { gone, refused } = await sendPush(messages)
  await writeMany(writer => {
    for (const token of new Set([...shutOut, ...gone]))
      writer.update(database.doc(`push_tokens/${token}`), {
        isActive: false,
        updatedAt: new Date(),
      })
  })
  return refused
}
