/** The links by which people invite each other, and others that lead into the app from its site. */

export interface Inviter {
  userUid: string
  nickname: string
  /** How the link was shared. */
  via: string
}

export type SharingWay = 'kakao-talk' | 'twitter' | 'copy-link'

/** Null for somebody without an id or a name. */
export function generateFriendInvitationDynamicLink(
  site: string,
  { userUid, nickname, via }: Inviter & { via: SharingWay },
): string | null {
  if (!userUid || !nickname) return null
  // A plus in the name has been escaped: those that are left stand for blanks.
  const query = new URLSearchParams({ userUid, nickname, via }).toString().replaceAll('+', '%20')
  return `${site}/invitation/?${query}`
}

export interface DynamicLink {
  /** An analytics event to report. */
  eventName?: string
  /** Whose routines to show; empty when the link names nobody. */
  routinesOf?: string
  /** Three empty texts take an earlier inviter back. */
  inviter?: Inviter
}

/** Ids become parts of documents' paths. */
const asUserUid = (text: string): string => (/^[\w:-]{1,128}$/.test(text) ? text : '')

export function readDynamicLink(address: string): DynamicLink {
  const [, path = '', search] = /^(?:https?:\/\/[^/?#]*)?([^?#]*)(?:\?([^#]*))?/.exec(address)!
  const query = new URLSearchParams(search)
  const eventName = query.get('amp_event') || undefined
  const [, owner] = /users\/(.*)\/routine/.exec(path) ?? []
  if (owner !== undefined) return { eventName, routinesOf: asUserUid(owner) }
  if (!path.includes('invitation')) return { eventName }
  const read = (name: string) => (query.has('userUid') && query.get(name)) || ''
  const userUid = asUserUid(read('userUid'))
  return { eventName, inviter: { userUid, nickname: read('nickname'), via: read('via') } }
}

const REFERRAL_TIME = 48 * 3_600_000

/** A newcomer whose invitation did not count may still name the inviter. */
export function mayNameInviter(profile: { inviteeCount: number; createdAt: Date }, now: Date) {
  const age = now.getTime() - profile.createdAt.getTime()
  return profile.inviteeCount === 0 && age >= 0 && age <= REFERRAL_TIME
}
