import { onDocumentCreated } from 'firebase-functions/v2/firestore'
import { Notification } from '#/domain/people/notifications'
import { notify } from './devices'
import { findProfile } from './records'

/** New entries of an inbox, the hidden ones too, also reach the phone. */
export const pushNotification = onDocumentCreated('notifications/{id}', async ({ data }) => {
  if (!data) return
  const { id, to, type, title, content, extra, silent } = Notification.from(data)
  const receiver = silent ? null : await findProfile(to)
  if (receiver)
    await notify(receiver, { id, type, title: title ?? undefined, body: content, extra })
})
