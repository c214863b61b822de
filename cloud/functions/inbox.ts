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
import { isStillTrue } from './nudges'
import { hash, hasRoomFor, rateLimitOf, spendOnNew } from './rate-limits'
import { writeReaction } from './reaction-texts'
import { findProfile, updateStored } from './records'

/**
 * A day, from one person to another. No limit counts what somebody receives: strangers could use it
 * up, and friends would go unheard.
 */
const MOST_MESSAGES = 30

const limitOf = (sender: string, receiver: string) => rateLimitOf(sender, `reactions_${receiver}`)

/** A day, from one person: enough for a whole class. */
const MOST_PEOPLE = 100
const peopleReached = (sender: string) => rateLimitOf(sender, 'people_reached')

/** Fails once the caller's messages to that person count no more today, whether they are blocked or not. */
export const checkReactionsLeft = ownCall(
  fields({ userUid: accountId }),
  async (uid, { userUid }) => {
    const isHeard =
      (await hasRoomFor(peopleReached(uid), userUid, MOST_PEOPLE)) &&
      (await hasRoomFor(limitOf(uid, userUid), 'another', MOST_MESSAGES))
    if (!isHeard) throw new HttpsError('resource-exhausted', 'Too many messages for one day.')
  },
)

/** `event` is the news of the entry, which can come twice. The entry's id is its sender's word. */
async function findWelcomeSender(
  event: string,
  entry: Notification,
  receiver: UserProfile,
): Promise<UserProfile | null> {
  const sender = await findProfile(entry.from ?? '')
  if (!sender) return null
  const [from, to] = [sender.userUid, receiver.userUid]
  // Counted for whom the receiver has blocked too: what is left must not tell of it.
  const isCounted =
    (await spendOnNew(peopleReached(from), [to], MOST_PEOPLE)) &&
    (await spendOnNew(limitOf(from, to), [event], MOST_MESSAGES))
  return isCounted && !(await hasBlocked(to, from)) ? sender : null
}

/**
 * A reaction shows once it says who sent it, and leads to the inbox, whatever its sender's client
 * wrote. Without a welcome sender there is none.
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
    // With a clock that is ahead it would stay above all that come after it.
    createdAt: entry.createdAt > arrivedAt ? arrivedAt : entry.createdAt,
    visible: true,
  }
  await updateStored(stored, shown)
  return entry.copyWith(shown)
}

/** New entries of an inbox, the hidden ones too, also reach the phone. */
export const pushNotification = onDocumentCreated(
  { document: 'notifications/{id}', retry: true },
  async ({ id: event, data, time }) => {
    if (!data) return
    // Anybody can send an unreadable one, and trying again would not help.
    const [stored] = readRecords(Notification, [data], 'The inbox reads')
    const receiver = stored && (await findProfile(stored.to))
    if (!receiver) return
    const entry =
      stored.type === NotificationType.Reaction
        ? await deliverReaction(event, data.ref, stored, receiver, new Date(time))
        : stored
    if (!entry || entry.silent) return
    if (
      entry.type === NotificationType.Alert &&
      !(await isStillTrue(entry, receiver, new Date(time)))
    )
      return
    const { type, title, content, extra } = entry
    // A sender chooses the entry's id, which must not replace a reminder on the phone.
    await notify(receiver, {
      id: hash(entry.id),
      type,
      title: title ?? undefined,
      body: content,
      extra,
    })
  },
)
