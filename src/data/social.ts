/*
 * Reads and writes the ties between people: follows, lists of people to discover, suggestions and
 * parties. Long lists are read page by page from a cursor, which is a position number for the feed
 * and the suggestions, but a document path for the curated lists. Curated lists and confirmed
 * suggestions lose the people who have blocked the viewer only after the page was read, so such a
 * page can be shorter than its limit without being the last.
 */
import type { Language } from '#/domain/language'
import type { Country } from '#/domain/people/country'
import { Party, PartyMember } from '#/domain/people/party'
import {
  type Follow,
  FollowingSuggestion,
  formatFollowId,
  PeerCurationProfile,
  UserFollower,
} from '#/domain/people/social-profiles'
import { UserProfile } from '#/domain/people/user-profile'
import { readRecords } from '#/domain/routines/record-lists'
import {
  deleteDoc,
  getDoc,
  getDocsFromServer,
  limit,
  orderBy,
  query,
  setDoc,
  startAfter,
  startAt,
  where,
} from '#/platform/documents'
import type { Answer } from './answers'
import { leaveOutBlockers } from './blocks'
import { reported } from './calls'
import { collectionAt, documentAt, find, list, writeAll } from './records'

export type { Follow }

/** All writes for a pair go to one document and start immediately, so they arrive in order. */
export class UserFollowerRepository {
  private get followers() {
    return collectionAt('user_followers')
  }

  /**
   * The id is made from the follow itself, so creating and deleting reach the same document, and a
   * pair is not stored twice.
   */
  private document(follow: Follow) {
    return documentAt(`user_followers/${formatFollowId(follow)}`)
  }

  /**
   * Replaces the whole document if the pair already has one, since the write does not merge.
   */
  async create(follower: UserFollower): Promise<UserFollower> {
    await reported(
      'UserFollowerRepository.create',
      setDoc(this.document(follower), follower.data()),
    )
    return follower
  }

  /** Uses a query, because the access rules deny reading a document that does not exist. */
  listPair({ followerUserUid, followingUserUid }: Follow): Promise<Answer<UserFollower>> {
    const pair = query(
      this.followers,
      where('followerUserUid', '==', followerUserUid),
      where('followingUserUid', '==', followingUserUid),
    )
    return list('UserFollowerRepository.listPair', UserFollower, pair)
  }

  /**
   * Lists whom the person follows; `listByFollowingUserUid` is the opposite direction and lists
   * who follows them.
   */
  listByFollowerUserUid(userUid: string): Promise<Answer<UserFollower>> {
    const own = query(this.followers, where('followerUserUid', '==', userUid))
    return list('UserFollowerRepository.listByFollowerUserUid', UserFollower, own)
  }

  listByFollowingUserUid(userUid: string): Promise<UserFollower[]> {
    const fans = query(this.followers, where('followingUserUid', '==', userUid))
    return list('UserFollowerRepository.listByFollowingUserUid', UserFollower, fans)
  }

  /** Fails if there is no such document. */
  delete(follow: Follow): Promise<void> {
    return reported('UserFollowerRepository.delete', deleteDoc(this.document(follow)))
  }
}

/**
 * The default length for `PeerCurationRepository`; `PeerRepository` has its limit passed in.
 */
export const PEERS_PER_PAGE = 10

/** The server creates a feed of people for each language. */
export class PeerRepository {
  /** The first cursor is 0. People who turn private leave a gap. */
  async list(page: {
    cursor: number
    limit: number
    language: Language
  }): Promise<{ users: UserProfile[]; cursor: number }> {
    const label = 'PeerRepository.list'
    const source = query(
      collectionAt('peers_v2'),
      where('language', '==', page.language),
      orderBy('order', 'asc'),
      startAt(page.cursor),
      limit(page.limit),
    )
    const { docs } = await reported(label, getDocsFromServer(source))
    // The next page starts one after the last `order` that was read: documents with 0, 1 and 4
    // give the cursor 5. Adding the limit of 3 to the cursor instead would read number 4 again. An
    // empty page gives the cursor back unchanged.
    const last = docs.at(-1)
    return {
      users: readRecords(UserProfile, docs, label),
      cursor: last ? last.get('order') + 1 : page.cursor,
    }
  }
}

export interface CurationPage {
  /** The path of the last page's last document. */
  cursor?: string
  limit?: number
}

/**
 * Starts the first page. The order is descending, so starting after a number above every count
 * begins at the top.
 */
const BEYOND_EVERY_COUNT = 99_999_999

/** Lists of people from the server, without those who have blocked the viewer. */
export class PeerCurationRepository {
  listByJob({ job, ...page }: CurationPage & { job: string }) {
    return this.list('listByJob', page, ['accRoutineSuccessCount'], {
      isContinuously3daysNoRedLights: true,
      job,
    })
  }

  listByBirthEra({
    birthEra,
    language,
    ...page
  }: CurationPage & { birthEra: number; language: Language }) {
    return this.list('listByBirthEra', page, ['accRoutineSuccessCount'], {
      isContinuously3daysNoRedLights: true,
      birthEra,
      language,
    })
  }

  listByFollowers({
    language,
    country = 'ETC',
    ...page
  }: CurationPage & { language: Language; country?: Country }) {
    // People with equally many followers are ordered by `accRoutineSuccessCount`, and then by
    // `lastOnline`.
    const order = ['followersCount', 'accRoutineSuccessCount', 'lastOnline']
    return this.list('listByFollowers', page, order, { language, country })
  }

  /**
   * Turns the filters into equality conditions and sorts by the fields of `order`, highest first.
   * The cursor's document is read again because `startAfter` then compares all sort fields and, on
   * a tie, the document's path. A count alone would skip the people who share it.
   */
  private async list(
    method: string,
    { cursor, limit: length = PEERS_PER_PAGE }: CurationPage,
    order: string[],
    filters: Record<string, unknown>,
  ): Promise<{ users: PeerCurationProfile[]; cursor?: string }> {
    const label = `PeerCurationRepository.${method}`
    const last = cursor ? await reported(label, getDoc(documentAt(cursor))) : undefined
    // That person is no longer listed, so the position is unknown.
    if (last && !last.exists()) return { users: [] }
    const source = query(
      collectionAt('peers'),
      ...Object.entries(filters).map(([field, value]) => where(field, '==', value)),
      ...order.map(field => orderBy(field, 'desc')),
      startAfter(last ?? BEYOND_EVERY_COUNT),
      limit(length),
    )
    const { docs } = await reported(label, getDocsFromServer(source))
    const users = await leaveOutBlockers(readRecords(PeerCurationProfile, docs, label))
    // Taken from the documents, not from `users`: if 2 of 10 people are left out, 8 are returned
    // and the next page still starts after the tenth. Without documents the cursor is undefined.
    return { users, cursor: docs.at(-1)?.ref.path }
  }
}

export class FollowingSuggestionRepository {
  /** Offline, the list can contain people who have blocked the person since. */
  async list(page: {
    followerUserUid: string
    cursor: number
    limit: number
  }): Promise<FollowingSuggestion[]> {
    // `startAt` includes the cursor, so the caller passes the first `order` that it does not have
    // yet.
    const source = query(
      this.getCollection(page.followerUserUid),
      orderBy('order', 'asc'),
      startAt(page.cursor),
      limit(page.limit),
    )
    const found = await list('FollowingSuggestionRepository.list', FollowingSuggestion, source)
    return found.isConfirmed ? leaveOutBlockers(found) : found
  }

  /** The document ids are account ids, so this needs no query. */
  async deleteByUserUids(followerUserUid: string, userUids: string[]): Promise<void> {
    const { path } = this.getCollection(followerUserUid)
    await writeAll('FollowingSuggestionRepository.deleteByUserUids', userUids, (batch, userUid) =>
      batch.delete(documentAt(`${path}/${userUid}`)),
    )
  }

  private getCollection(followerUserUid: string) {
    return collectionAt(`users/${followerUserUid}/following_suggestions`)
  }
}

export class PartyRepository {
  getById(id: string): Promise<Party | null> {
    return find('PartyRepository.get', Party, documentAt(`parties/${id}`))
  }
}

export class PartyMemberRepository {
  listByPartyId(partyId: string): Promise<PartyMember[]> {
    const members = collectionAt(`parties/${partyId}/party_members`)
    return list('PartyMemberRepository.listByPartyId', PartyMember, members)
  }

  /**
   * Searches by account, since the path of a member's document needs the member's own id. Gives
   * null if the party has no such member.
   */
  async get(userUid: string, partyId: string): Promise<PartyMember | null> {
    const members = collectionAt(`parties/${partyId}/party_members`)
    const own = query(members, where('userUid', '==', userUid), limit(1))
    return (await list('PartyMemberRepository.get', PartyMember, own))[0] ?? null
  }

  /**
   * Needs a member with its document id, such as one from `get` or `listByPartyId`.
   */
  delete({ partyId, id }: PartyMember): Promise<void> {
    const member = documentAt(`parties/${partyId}/party_members/${id}`)
    return reported('PartyMemberRepository.delete', deleteDoc(member))
  }
}
