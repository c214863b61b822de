import { formatDateId } from '#/domain/dates'
import { blankPrivates, UserProfile } from '#/domain/people/user-profile'
import { readRecords } from '#/domain/routines/record-lists'
import {
  type DocumentSnapshot,
  database,
  getDocs,
  getDocsFromServer,
  onSnapshot,
  query,
  runTransaction,
  type Unsubscribe,
  updateDoc,
  type WriteBatch,
  where,
  writeBatch,
} from '#/platform/documents'
import { leaveOutBlockers, listBlocked, onBlocks } from './blocks'
import { reported } from './calls'
import { onWaitingCounts, withWaitingCounts } from './diaries'
import { isRefused } from './optimistic-edits'
import { isOwner } from './owner'
import {
  onWaitingEdits,
  type ProfileChanges,
  pickPublic,
  profileAt,
  withWaitingEdits,
} from './profile-edits'
import { collectionAt, documentAt, find, follow, list, listIn, notFound } from './records'

const privateNames = ['email', 'mobile', 'birthdate'] as const
type PrivateValues = Partial<Record<(typeof privateNames)[number], string | null>>

const noProfile = (userUid: string) => notFound(`user profile with id ${userUid}`)

/** Whether the account has no profile, rather than one that could not be read. */
export const isNotFound = (error: unknown): boolean =>
  error instanceof Error && error.message.startsWith('not_found')

function writePrivates(batch: WriteBatch, userUid: string, values: PrivateValues): void {
  for (const name of privateNames) {
    const value = values[name]
    if (!value) continue
    batch.set(
      documentAt(`users/${userUid}/privates/${name}`),
      { userUid, name, value },
      { merge: true },
    )
  }
}

/** Adds what only the owner may read, and what this device has not sent yet. */
async function completed(profile: UserProfile): Promise<UserProfile> {
  const { userUid } = profile
  const [{ docs }, blockedUserUids] = await Promise.all([
    getDocs(collectionAt(`users/${userUid}/privates`)),
    listBlocked(userUid),
  ])
  const stored = Object.fromEntries(docs.map(entry => [entry.id, entry.data().value ?? '']))
  const own = profile.copyWith({ ...blankPrivates, ...stored, blockedUserUids })
  return withWaitingCounts(withWaitingEdits(own))
}

/** The first text that sorts after all texts with this prefix. */
function afterPrefix(word: string): string {
  const points = Array.from(word)
  const last = points.pop()?.codePointAt(0) ?? 0
  return points.join('') + String.fromCodePoint(last + 1)
}

export class UserProfileRepository {
  private get users() {
    return collectionAt('users')
  }

  async create(profile: UserProfile): Promise<UserProfile> {
    const { userUid } = profile
    const batch = writeBatch(database)
    writePrivates(batch, userUid, profile)
    batch.set(profileAt(userUid), { ...profile.data(), ...blankPrivates }, { merge: true })
    await reported('UserProfileRepository.create', batch.commit())
    return profile.copyWith({ id: userUid })
  }

  /** Writes only the given fields, and keeps changes from other devices. */
  async updatePartial(changes: ProfileChanges): Promise<UserProfile> {
    const { userUid } = changes
    const batch = writeBatch(database)
    writePrivates(batch, userUid, changes)
    batch.update(profileAt(userUid), { ...pickPublic(changes), updatedAt: new Date() })
    await reported('UserProfileRepository.updatePartial', batch.commit())
    return this.getPublic('UserProfileRepository.updatePartial', userUid)
  }

  /** Fails offline. A queued write would not hide the profile from others yet. */
  async setPrivate(userUid: string, isPrivate: boolean): Promise<void> {
    const change = runTransaction(
      database,
      async transaction => {
        transaction.update(profileAt(userUid), { isPrivate, updatedAt: new Date() })
      },
      { maxAttempts: 1 },
    )
    await reported('UserProfileRepository.setPrivate', change)
  }

  /** Stores a person's first day. The cloud refuses to replace it with a later one. */
  async noteStart(userUid: string, startedAt: Date): Promise<void> {
    try {
      await updateDoc(profileAt(userUid), {
        startedAt,
        startedOn: formatDateId(startedAt),
        updatedAt: new Date(),
      })
    } catch (error) {
      if (!isRefused(error)) throw error
    }
  }

  /** The owner also gets the private values. */
  async getById(userUid: string): Promise<UserProfile> {
    const label = 'UserProfileRepository.getById'
    const profile = await this.getPublic(label, userUid)
    return (await isOwner(userUid)) ? reported(label, completed(profile)) : profile
  }

  private async getPublic(label: string, userUid: string): Promise<UserProfile> {
    return (await find(label, UserProfile, profileAt(userUid))) ?? noProfile(userUid)
  }

  /** `onGone` is called if the cloud no longer has the profile. */
  onGetById(
    callback: (profile: UserProfile) => void,
    userUid: string,
    onGone = () => {},
  ): Unsubscribe {
    return follow(
      'userRepository.onGetById',
      (next: (state: DocumentSnapshot) => void, fail) => {
        let latest: DocumentSnapshot | undefined
        const receive = (snapshot: DocumentSnapshot) => {
          latest = snapshot
          next(snapshot)
        }
        const stops = [
          onSnapshot(profileAt(userUid), receive, fail),
          onBlocks(userUid, () => latest && next(latest), fail),
          onWaitingCounts(() => latest && next(latest)),
          onWaitingEdits(() => latest && next(latest)),
        ]
        return () => {
          for (const stop of stops) stop()
        }
      },
      async snapshot => {
        if (!snapshot.exists()) {
          if (!snapshot.metadata.fromCache) onGone()
          return noProfile(userUid)
        }
        const profile = UserProfile.from(snapshot)
        return (await isOwner(userUid)) ? completed(profile) : profile
      },
      callback,
    )
  }

  getByIds(userUids: string[]): Promise<UserProfile[]> {
    return listIn('UserProfileRepository.getByIds', UserProfile, this.users, 'userUid', userUids)
  }

  /** Fails offline, like `search`. The client's cache would say that nobody has the name. */
  getBySearchname(searchname: string): Promise<UserProfile[]> {
    const same = query(this.users, where('searchname', '==', searchname))
    return list('UserProfileRepository.getBySearchname', UserProfile, same, getDocsFromServer)
  }

  /**
   * Finds people whose name begins with the word. An empty word finds those who were online last.
   * Leaves out people who have blocked the caller. Bypasses the cache, because every typed letter
   * finds other strangers.
   */
  async search(
    field: 'nickname' | 'searchname',
    word: string,
    count: number,
  ): Promise<UserProfile[]> {
    const { collection, database, getDocs, limit, orderBy, query, startAt, where } = await import(
      '#/platform/uncached-documents'
    )
    const conditions = word
      ? [
          where(field, '>=', word),
          where(field, '<', afterPrefix(word)),
          orderBy(field, 'asc'),
          orderBy('lastOnline', 'desc'),
        ]
      : [orderBy('lastOnline', 'desc'), startAt(new Date())]
    const label = `UserProfileRepository.${field === 'nickname' ? 'list' : 'listBySearchname'}`
    const source = query(collection(database, 'users'), ...conditions, limit(count))
    const { docs } = await reported(label, getDocs(source))
    const found = await leaveOutBlockers(readRecords(UserProfile, docs, label))
    const online = found.filter(profile => profile.isOnline)
    online.sort((one, other) => other.accRoutineSuccessCount - one.accRoutineSuccessCount)
    return [...online, ...found.filter(profile => !profile.isOnline)]
  }
}
