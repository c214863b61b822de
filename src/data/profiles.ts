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

/** The account has no profile, as opposed to one that could not be read. */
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

async function withPrivates(profile: UserProfile): Promise<UserProfile> {
  const { userUid } = profile
  const [{ docs }, blockedUserUids] = await Promise.all([
    getDocs(collectionAt(`users/${userUid}/privates`)),
    listBlocked(userUid),
  ])
  const stored = Object.fromEntries(docs.map(entry => [entry.id, entry.data().value ?? '']))
  return withWaitingEdits(profile.copyWith({ ...blankPrivates, ...stored, blockedUserUids }))
}

/** The first text that sorts after everything that begins with the word. */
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

  /** Changes only what is given, whatever other phones have written. */
  async updatePartial(changes: ProfileChanges): Promise<UserProfile> {
    const { userUid } = changes
    const batch = writeBatch(database)
    writePrivates(batch, userUid, changes)
    batch.update(profileAt(userUid), { ...pickPublic(changes), updatedAt: new Date() })
    await reported('UserProfileRepository.updatePartial', batch.commit())
    return this.getPublic('UserProfileRepository.updatePartial', userUid)
  }

  /** Others read what the cloud says, so this never waits on the phone: without a network it fails. */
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

  /** Tells a person's first day. The cloud refuses one that is later than what it knows. */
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
    return (await isOwner(userUid)) ? reported(label, withPrivates(profile)) : profile
  }

  private async getPublic(label: string, userUid: string): Promise<UserProfile> {
    return (await find(label, UserProfile, profileAt(userUid))) ?? noProfile(userUid)
  }

  /** `onGone` hears that the cloud has no such profile any more. */
  onGetById(
    callback: (profile: UserProfile) => void,
    userUid: string,
    onGone = () => {},
  ): Unsubscribe {
    return follow(
      'userRepository.onGetById',
      (next: (state: DocumentSnapshot) => void, fail) => {
        let latest: DocumentSnapshot | undefined
        const hear = (snapshot: DocumentSnapshot) => {
          latest = snapshot
          next(snapshot)
        }
        const stops = [
          onSnapshot(profileAt(userUid), hear, fail),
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
        if (!(await isOwner(userUid))) return profile
        return withWaitingCounts(await withPrivates(profile))
      },
      callback,
    )
  }

  getByIds(userUids: string[]): Promise<UserProfile[]> {
    return listIn('UserProfileRepository.getByIds', UserProfile, this.users, 'userUid', userUids)
  }

  /** Like `search`, it fails without a network: the phone's copies would say that nobody has it. */
  getBySearchname(searchname: string): Promise<UserProfile[]> {
    const same = query(this.users, where('searchname', '==', searchname))
    return list('UserProfileRepository.getBySearchname', UserProfile, same, getDocsFromServer)
  }

  /**
   * People whose name begins with the word, those online first; without a word those who were online
   * last. People who have blocked the caller are left out. Every typed letter finds other strangers,
   * of whom the phone keeps no copies.
   */
  async search(
    field: 'nickname' | 'searchname',
    word: string,
    count: number,
  ): Promise<UserProfile[]> {
    const { collection, database, getDocs, limit, orderBy, query, startAt, where } = await import(
      '#/platform/passing-documents'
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
