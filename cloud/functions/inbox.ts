import { createHash } from 'node:crypto'
import { onDocumentCreated } from 'firebase-functions/v2/firestore'
import { Notification, NotificationType } from '#/domain/people/notifications'
import { clipProfile } from '#/domain/people/profile-form'
import type { UserProfile } from '#/domain/people/user-profile'
import { readRecords } from '#/domain/routines/record-lists'
import { RouteName } from '#/services/routes'
import { notify } from './devices'
import { writeReaction } from './reaction-texts'
import { findProfile, updateStored } from './records'

/** A reaction says who sent it, and leads to the inbox, whatever its sender's client wrote. */
async function attribute(
  entry: Notification,
  receiver: UserProfile,
  arrivedAt: Date,
): Promise<Notification | null> {
  if (entry.type !== NotificationType.Reaction) return entry
  const sender = await findProfile(entry.from ?? '')
  return (
    sender &&
    entry.copyWith({
      ...writeReaction(entry.content, clipProfile(sender).nickname, receiver.language),
      extra: { navigationRoute: RouteName.Notification },
      // With a clock that is ahead it would stay above all that come after it.
      createdAt: entry.createdAt > arrivedAt ? arrivedAt : entry.createdAt,
    })
  )
}

/** New entries of an inbox, the hidden ones too, also reach the phone. */
export const pushNotification = onDocumentCreated(
  { document: 'notifications/{id}', retry: true },
  async ({ data, time }) => {
    if (!data) return
    // Anybody can send an unreadable one, and trying again would not help.
    const [stored] = readRecords(Notification, [data], 'The inbox reads')
    const receiver = stored && (await findProfile(stored.to))
    const entry = receiver && (await attribute(stored, receiver, new Date(time)))
    if (!entry) return
    const { type, title, content, extra, createdAt } = entry
    if (title !== stored.title || content !== stored.content || createdAt !== stored.createdAt)
      await updateStored(data.ref, { title, content, createdAt })
    if (stored.silent) return
    // A sender chooses the entry's id, which must not replace a reminder on the phone.
    const id = createHash('sha256').update(entry.id).digest('hex')
    await notify(receiver, { id, type, title: title ?? undefined, body: content, extra })
  },
)
