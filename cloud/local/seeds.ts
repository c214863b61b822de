import { UserFollower } from '#/domain/people/social-profiles'
import { openDatabase, storeDocuments } from './database'
import { liveThrough } from './lives'
import { Documents } from './lives/documents'
import { inventProfile } from './lives/profile'
import type { RunningCloud } from './main'
import { putNotices } from './notices'
import { people } from './people'
import { drawPortrait } from './people/portraits'

/** Those who speak the same language know each other; the first of them have most followers. */
function putFollowers(documents: Documents): void {
  const now = new Date()
  for (const [index, followed] of people.entries()) {
    for (const follower of people.slice(index + 1)) {
      if (follower.profile?.language !== followed.profile?.language) continue
      const follow = new UserFollower({
        followerUserUid: follower.id,
        followingUserUid: followed.id,
        createdAt: now,
        updatedAt: now,
      })
      documents.put(`user_followers/${follower.id}-${followed.id}`, follow)
    }
  }
}

/** Fills a new cloud with people and their days, so that the app has something to show. */
export async function seed(cloud: RunningCloud): Promise<void> {
  const documents = new Documents()
  const portraits = await Promise.all(people.map(({ face }) => drawPortrait(face)))
  for (const [index, { id, profile, birthYear, ...life }] of people.entries()) {
    const details = { searchname: id, profileImage: portraits[index], isOnline: index % 3 === 0 }
    const lived = liveThrough({ ...life, profile: inventProfile(id, { ...profile, ...details }) })
    for (const [path, data] of lived) documents.set(path, data)
    const birthdate = { userUid: id, name: 'birthdate', value: `${birthYear}-05-01` }
    documents.set(`users/${id}/privates/birthdate`, birthdate)
  }
  putFollowers(documents)
  putNotices(documents)
  const database = openDatabase(cloud)
  await storeDocuments(database, documents)
  await database.terminate()
  await Promise.all(['curatePeople', 'countAllLights'].map(cloud.functions.run))
}
