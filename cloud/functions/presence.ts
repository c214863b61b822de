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

/** Such a trigger runs where its database stands, which is one of fewer regions than ours. */
const status = {
  ref: '/status/{uid}',
  region: process.env.PRESENCE_REGION || 'us-central1',
  retry: true,
}

/** By a plain request: the library's client would hold a connection open for it. */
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
 * Profiles say who is in the app, unless they are private. News can overtake each other; the latest
 * counts.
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
