import { onDocumentCreated } from 'firebase-functions/v2/firestore'
import { Notification } from '#/domain/people/notifications'
import { readRecords } from '#/domain/routines/record-lists'
import { notify } from './devices'
import { findProfile } from './records'

/** New entries of an inbox, the hidden ones too, also reach the phone. */
export const pushNotification = onDocumentCreated(
  { document: 'notifications/{id}', retry: true },
  async ({ data }) => {
    if (!data) return
    // Anybody can send an unreadable one, and trying again would not help.
    const [entry] = readRecords(Notification, [data], 'The inbox reads')
    if (!entry) return
    const { id, to, type, title, content, extra, silent } = entry
    const receiver = silent ? null : await findProfile(to)
    if (receiver)
      await notify(receiver, { id, type, title: title ?? undefined, body: content, extra })
  },
)
