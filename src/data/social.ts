import type { Language } from '#/domain/language'
import type { Country } from '#/domain/people/country'
import { Party, PartyMember } from '#/domain/people/party'
import {
  FollowingSuggestion,
  PeerCurationProfile,
  UserFollower,
} from '#/domain/people/social-profiles'
import { UserProfile } from '#/domain/people/user-profile'
import {
  addDoc,
  deleteDoc,
  getDoc,
  limit,
  orderBy,
  query,
  startAfter,
  startAt,
  where,
} from '#/platform/documents'
import { reported } from './calls'
import { collectionAt, documentAt, find, list, listIn, writeAll } from './records'

/** Two accounts, the first of which follows the second. */
export interface Follow {
  followerUserUid: string
  followingUserUid: string
}

export class UserFollowerRepository {
  private get followers() {
    return collectionAt('user_followers')
  }

  async create(follower: UserFollower): Promise<UserFollower> {
    const added = addDoc(this.followers, follower.data())
    const { id } = await reported('UserFollowerRepository.create', added)
    return follower.copyWith({ id })
  }

  /** Usually one, but two quick taps can store a follow twice. */
  listByIds({ followerUserUid, followingUserUid }: Follow): Promise<UserFollower[]> {
    const pair = query(
      this.followers,
      where('followerUserUid', '==', followerUserUid),
      where('followingUserUid', '==', followingUserUid),
    )
    return list('UserFollowerRepository.getByIds', UserFollower, pair)
  }

  listByFollowerUserUid(userUid: string): Promise<UserFollower[]> {
    const own = query(this.followers, where('followerUserUid', '==', userUid))
    return list('UserFollowerRepository.listByFollowerUserUid', UserFollower, own)
  }

  listByFollowingUserUid(userUid: string): Promise<UserFollower[]> {
    const fans = query(this.followers, where('followingUserUid', '==', userUid))
    return list('UserFollowerRepository.listByFollowingUserUid', UserFollower, fans)
  }

  deleteAll(followers: UserFollower[]): Promise<void> {
    return writeAll('UserFollowerRepository.delete', followers, (batch, { id }) =>
      batch.delete(documentAt(`user_followers/${id}`)),
    )
  }
}

export const PEERS_PER_PAGE = 10

/** The feed of other people that the server keeps for each language. */
export class PeerRepository {
  /** The people from a place in the feed on; the first place is 0. */
  list(page: { cursor: number; limit: number; language: Language }): Promise<UserProfile[]> {
    const source = query(
      collectionAt('peers_v2'),
      where('language', '==', page.language),
      orderBy('order', 'asc'),
      startAt(page.cursor),
      limit(page.limit),
    )
    return list('PeerRepository.list', UserProfile, source)
  }
}

export interface CurationPage {
  /** The path of the last page's last document. */
  cursor?: string
  limit?: number
}

const BEYOND_EVERY_COUNT = 99_999_999

/** Lists of people that the server puts together. */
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
    const order = ['followersCount', 'accRoutineSuccessCount', 'lastOnline']
    return this.list('listByFollowers', page, order, { language, country })
  }

  private async list(
    method: string,
    { cursor, limit: length = PEERS_PER_PAGE }: CurationPage,
    order: string[],
    filters: Record<string, unknown>,
  ): Promise<{ users: PeerCurationProfile[]; cursor?: string }> {
    const label = `PeerCurationRepository.${method}`
    const last = cursor ? await reported(label, getDoc(documentAt(cursor))) : BEYOND_EVERY_COUNT
    const source = query(
      collectionAt('peers'),
      ...Object.entries(filters).map(([field, value]) => where(field, '==', value)),
      ...order.map(field => orderBy(field, 'desc')),
      startAfter(last),
      limit(length),
    )
    const users = await list(label, PeerCurationProfile, source)
    const next = users.at(-1)
    return { users, cursor: next && `peers/${next.id}` }
  }
}

/** People the server suggests to follow. */
export class FollowingSuggestionRepository {
  list(page: {
    followerUserUid: string
    cursor: number
    limit: number
  }): Promise<FollowingSuggestion[]> {
    const source = query(
      this.getCollection(page.followerUserUid),
      orderBy('order', 'asc'),
      startAt(page.cursor),
      limit(page.limit),
    )
    return list('FollowingSuggestionRepository.list', FollowingSuggestion, source)
  }

  async deleteByUserUids(followerUserUid: string, userUids: string[]): Promise<void> {
    const label = 'FollowingSuggestionRepository.deleteByUserUids'
    const suggestions = this.getCollection(followerUserUid)
    const found = await listIn(label, FollowingSuggestion, suggestions, 'userUid', userUids)
    await writeAll(label, found, (batch, { id }) =>
      batch.delete(documentAt(`${suggestions.path}/${id}`)),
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

  async get(userUid: string, partyId: string): Promise<PartyMember | null> {
    const members = collectionAt(`parties/${partyId}/party_members`)
    const own = query(members, where('userUid', '==', userUid), limit(1))
    return (await list('PartyMemberRepository.get', PartyMember, own))[0] ?? null
  }

  delete({ partyId, id }: PartyMember): Promise<void> {
    const member = documentAt(`parties/${partyId}/party_members/${id}`)
    return reported('PartyMemberRepository.delete', deleteDoc(member))
  }
}
