import { formatDateId } from '#/domain/dates'
import { isSettled } from '#/domain/people/peer-lists'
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
import type { QueryDocumentSnapshot } from '#/platform/passing-documents'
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

/**
 * Accounts are free to make, and must not hide who has lived in the app. Of a name that many have, a
 * friend who has just come is among those who were online last. A search id is one person's.
 */
const searchOrders = {
  nickname: ['accRoutineSuccessCount', 'lastOnline'],
  searchname: ['lastOnline'],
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
   * People whose name begins with the word, the settled ones who are online first; without a word
   * whoever was online last. Who has blocked the one at the phone is not found. Every typed letter
   * finds other strangers, of whom the phone keeps no copies.
   */
  async search(
    field: keyof typeof searchOrders,
    word: string,
    count: number,
  ): Promise<UserProfile[]> {
    const { collection, database, getDocs, limit, orderBy, query, startAt, where } = await import(
      '#/platform/passing-documents'
    )
    const users = collection(database, 'users')
    const isNamed = [where(field, '>=', word), where(field, '<', afterPrefix(word))]
    const sources = word
      ? searchOrders[field].map(order =>
          query(users, ...isNamed, orderBy(field, 'asc'), orderBy(order, 'desc')),
        )
      : [query(users, orderBy('lastOnline', 'desc'), startAt(new Date()))]
    const label = `UserProfileRepository.${field === 'nickname' ? 'list' : 'listBySearchname'}`
    const docs = new Map<string, QueryDocumentSnapshot>()
    for (const source of sources) {
      const page = await reported(label, getDocs(query(source, limit(count))))
      for (const found of page.docs) docs.set(found.id, found)
      if (page.size < count) break
    }
    const people = await leaveOutBlockers(readRecords(UserProfile, [...docs.values()], label))
    const isLeading = (person: UserProfile) => person.isOnline && isSettled(person)
    const leading = people.filter(isLeading)
    leading.sort((one, other) => other.accRoutineSuccessCount - one.accRoutineSuccessCount)
    return [...leading, ...people.filter(person => !isLeading(person))]
  }
}
