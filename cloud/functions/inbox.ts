import type { DocumentReference } from 'firebase-admin/firestore'
import { onDocumentCreated } from 'firebase-functions/v2/firestore'
import { HttpsError } from 'firebase-functions/v2/https'
import { Notification, NotificationType } from '#/domain/people/notifications'
import { clipProfile } from '#/domain/people/profile-form'
import type { UserProfile } from '#/domain/people/user-profile'
import { readRecords } from '#/domain/routines/record-lists'
import { RouteName } from '#/services/routes'
import { hasBlocked } from './blocks'
import { ownCall } from './calls'
import { notify } from './devices'
import { accountId, fields } from './input'
import { isStillTrue, NUDGE_LIFETIME } from './nudges'
import { hash, hasRoomFor, rateLimitOf, spendOnNew } from './rate-limits'
import { writeReaction } from './reaction-texts'
import { findProfile, updateStored } from './records'

/**
 * Per day, from one person to another. Received messages have no limit, because strangers could use
 * it up and block messages from friends.
 */
const MOST_MESSAGES = 30

const limitOf = (sender: string, receiver: string) => rateLimitOf(sender, `reactions_${receiver}`)

/** How many people somebody can write to per day. Enough for a whole class. */
const MOST_PEOPLE = 100
const peopleReached = (sender: string) => rateLimitOf(sender, 'people_reached')

/** Fails if the caller has reached a daily limit. The result does not reveal a block. */
export const checkReactionsLeft = ownCall(
  fields({ userUid: accountId }),
  async (uid, { userUid }) => {
    const isHeard =
      (await hasRoomFor(peopleReached(uid), userUid, MOST_PEOPLE)) &&
      (await hasRoomFor(limitOf(uid, userUid), 'another', MOST_MESSAGES))
    if (!isHeard) throw new HttpsError('resource-exhausted', 'Too many messages for one day.')
  },
)

/** Counts `event` and not the entry's id, which the sender chooses. The trigger can run twice. */
async function findWelcomeSender(
  event: string,
  entry: Notification,
  receiver: UserProfile,
): Promise<UserProfile | null> {
  const sender = await findProfile(entry.from ?? '')
  if (!sender) return null
  const [from, to] = [sender.userUid, receiver.userUid]
  // Blocked senders are counted too. Otherwise their remaining limit would reveal the block.
  const isCounted =
    (await spendOnNew(peopleReached(from), [to], MOST_PEOPLE)) &&
    (await spendOnNew(limitOf(from, to), [event], MOST_MESSAGES))
  return isCounted && !(await hasBlocked(to, from)) ? sender : null
}

/**
 * Shows a reaction with texts and a link written by the cloud, because the sender's client could
 * have written anything. Deletes reactions of senders who are blocked or over the limit.
 */
async function deliverReaction(
  event: string,
  stored: DocumentReference,
  entry: Notification,
  receiver: UserProfile,
  arrivedAt: Date,
): Promise<Notification | null> {
  const sender = await findWelcomeSender(event, entry, receiver)
  if (!sender) {
    await stored.delete()
    return null
  }
  const shown = {
    ...writeReaction(entry.content, clipProfile(sender).nickname, receiver.language),
    extra: { navigationRoute: RouteName.Notification },
    // If the sender's clock is ahead, the reaction would stay above all newer ones.
    createdAt: entry.createdAt > arrivedAt ? arrivedAt : entry.createdAt,
    visible: true,
  }
  await updateStored(stored, shown)
  return entry.copyWith(shown)
}

/** Pushes new inbox entries, including hidden ones, to the receiver's devices. */
export const pushNotification = onDocumentCreated(
  { document: 'notifications/{id}', retry: true },
  async ({ id: event, data, time }) => {
    if (!data) return
    // Anybody can send an unreadable entry, and a retry would not help.
    const [stored] = readRecords(Notification, [data], 'The inbox reads')
    const receiver = stored && (await findProfile(stored.to))
    if (!receiver) return
    const entry =
      stored.type === NotificationType.Reaction
        ? await deliverReaction(event, data.ref, stored, receiver, new Date(time))
        : stored
    if (!entry || entry.silent) return
    const isNudge = entry.type === NotificationType.Alert
    if (isNudge && !(await isStillTrue(entry, receiver, new Date(time)))) return
    const { type, title, content, extra } = entry
    // Senders choose the entry's id, which must not replace a reminder on the device.
    await notify(receiver, {
      id: hash(entry.id),
      type,
      title: title ?? undefined,
      body: content,
      extra,
      expiresAt: isNudge ? new Date(Date.parse(time) + NUDGE_LIFETIME) : undefined,
    })
  },
)
