/** Invitation links, and other links from the website into the app. */

export interface Inviter {
  userUid: string
  nickname: string
  /** How the link was shared. */
  via: string
}

export type SharingWay = 'kakao-talk' | 'twitter' | 'copy-link'

/** Null if the inviter has no id or no name. */
export function generateFriendInvitationDynamicLink(
  site: string,
  { userUid, nickname, via }: Inviter & { via: SharingWay },
): string | null {
  if (!userUid || !nickname) return null
  // Pluses in the name are escaped, so the remaining ones stand for spaces.
  const query = new URLSearchParams({ userUid, nickname, via }).toString().replaceAll('+', '%20')
  return `${site}/invitation/?${query}`
}

export interface DynamicLink {
  /** An analytics event to report. */
  eventName?: string
  /** Whose routines to show. Empty if the link names nobody. */
  routinesOf?: string
  /** Empty texts remove an earlier inviter. */
  inviter?: Inviter
}

/** Ids become part of document paths, so other characters are refused. */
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

/** New users whose invitation did not count can still name the inviter. */
export function mayNameInviter(profile: { inviteeCount: number; createdAt: Date }, now: Date) {
  const age = now.getTime() - profile.createdAt.getTime()
  return profile.inviteeCount === 0 && age >= 0 && age <= REFERRAL_TIME
}
