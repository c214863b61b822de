import { groupBy } from '#/domain/lists'
import { UserFollower } from '#/domain/people/social-profiles'
import { openDatabase, storeDocuments } from './database'
import { livedInDay } from './lived-in-day'
import { liveThrough } from './lives'
import { Documents } from './lives/documents'
import { inventProfile } from './lives/profile'
import type { RunningCloud } from './main'
import { putNotices } from './notices'
import { people } from './people'
import type { PersonSketch } from './people/person-sketch'
import { drawPortrait } from './people/portraits'

const MOST_FOLLOWERS = 6

/** An account with weeks of data, for developers who run the project. */
export const SAMPLE_EMAIL = 'robin@example.com'

/** People follow others who speak the same language. The first ones have the most followers. */
function putFollowers(documents: Documents, speakers: PersonSketch[]): void {
  const now = new Date()
  for (const [index, followed] of speakers.entries()) {
    for (const follower of speakers.slice(index + 1, MOST_FOLLOWERS + 1)) {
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

/** Only their owner could read these, and nobody can sign in as an invented person. */
const unseen = /\/(private_\w+|statistics|achievements|green_days)\//

/** Fills a new cloud with invented people and their data. */
export async function seed(cloud: RunningCloud): Promise<void> {
  const documents = new Documents()
  const portraits = new Map<PersonSketch['face'], string>()
  const faces = new Set(people.flatMap(({ face }) => face ?? []))
  await Promise.all([...faces].map(async face => portraits.set(face, await drawPortrait(face))))
  for (const [index, { id, profile, birthYear, mobile, ...life }] of people.entries()) {
    const details = {
      searchname: id,
      profileImage: portraits.get(life.face) ?? '',
      isOnline: index % 3 === 0,
    }
    const lived = liveThrough({ ...life, profile: inventProfile(id, { ...profile, ...details }) })
    for (const [path, data] of lived) if (!unseen.test(path)) documents.set(path, data)
    for (const [name, value] of Object.entries({ birthdate: `${birthYear}-05-01`, mobile }))
      if (value) documents.set(`users/${id}/privates/${name}`, { userUid: id, name, value })
  }
  for (const speakers of groupBy(people, ({ profile }) => profile.language ?? '').values())
    putFollowers(documents, speakers)
  putNotices(documents)
  const database = openDatabase(cloud)
  await storeDocuments(database, documents)
  await database.terminate()
  await Promise.all(['curatePeople', 'countAllLights'].map(cloud.functions.run))
  // This comes last, because nobody waits for the triggers that it sets off.
  await livedInDay(cloud, { email: SAMPLE_EMAIL })
}
