import { onValueWritten } from 'firebase-functions/v2/database'
import { UserProfile } from '#/domain/people/user-profile'
import { userAt } from './records'
import { database } from './setup'

interface Presence {
  state: 'online' | 'offline'
  /** Set by the server, in milliseconds. */
  lastChanged: number
}

/** Profiles say who is in the app. News can overtake each other; the latest counts. */
export const followPresence = onValueWritten('/status/{uid}', async ({ params, data }) => {
  const presence = data.after.val() as Presence | null
  if (!presence) return
  const lastOnline = new Date(presence.lastChanged)
  await database.runTransaction(async transaction => {
    const stored = await transaction.get(userAt(params.uid))
    if (!stored.exists) return
    const known = UserProfile.from(stored).lastOnline
    if (known && known > lastOnline) return
    transaction.update(stored.ref, { isOnline: presence.state === 'online', lastOnline })
  })
})
