import { getApp } from 'firebase-admin/app'
import { onValueWritten } from 'firebase-functions/v2/database'
import { UserProfile } from '#/domain/people/user-profile'
import { userAt } from './records'
import { database } from './setup'

interface Presence {
  state: 'online' | 'offline'
  /** Set by the server, in milliseconds. */
  lastChanged: number
}

/** The trigger must run in the region of its database, which is available in fewer regions. */
const status = {
  ref: '/status/{uid}',
  region: process.env.PRESENCE_REGION || 'us-central1',
  retry: true,
}

/** Uses a plain request, because the library's client would keep a connection open. */
export async function deletePresence(uid: string): Promise<void> {
  const { databaseURL, credential } = getApp().options
  if (!databaseURL) return
  const isLocal = databaseURL.startsWith('http:')
  const token = isLocal ? 'owner' : (await credential!.getAccessToken()).access_token
  const answer = await fetch(new URL(`/status/${encodeURIComponent(uid)}.json`, databaseURL), {
    method: 'DELETE',
    headers: { authorization: `Bearer ${token}` },
  })
  if (!answer.ok) throw new Error(`The presence database answers ${answer.status}.`)
}

/**
 * Shows in profiles who is online, unless they are private. Updates can arrive out of order, so
 * only the latest counts.
 */
export const followPresence = onValueWritten(status, async ({ params, data }) => {
  const presence = data.after.val() as Presence | null
  if (!presence) return
  const lastOnline = new Date(presence.lastChanged)
  await database.runTransaction(async transaction => {
    const stored = await transaction.get(userAt(params.uid))
    if (!stored.exists) return
    const known = UserProfile.from(stored).lastOnline
    if (known && known > lastOnline) return
    const isOnline = presence.state === 'online'
    const isPrivate = stored.get('isPrivate') === true
    transaction.update(stored.ref, isPrivate ? { isOnline: false } : { isOnline, lastOnline })
  })
})
