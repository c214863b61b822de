/** The lists of people that the cloud selects for the viewer. */
import { core } from '#/data/core'
import type { CurationPage } from '#/data/social'
import type { Language } from '#/domain/language'
import { getBirthEra } from '#/domain/people/peer-lists'
import type { FollowingSuggestion, PeerCurationProfile } from '#/domain/people/social-profiles'
import type { UserProfile } from '#/domain/people/user-profile'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { PeerCurationListVariant } from '#/services/route-params'
import { RouteName } from '#/services/routes'

export type ListedPeer = PeerCurationProfile | FollowingSuggestion

type Answer = Promise<{ users: PeerCurationProfile[]; cursor?: string }>

interface CuratedList {
  /** A cache key that contains all filters. */
  key: string
  /** Missing if the list depends on a job or birth date that the profile lacks. */
  load?(page: CurationPage): Answer
}

/**
 * Picks the query and its filters from the viewer's profile. The followers list uses the language
 * of the interface, while the age list uses the one in the profile.
 */
export function getCuratedList(
  variant: PeerCurationListVariant,
  { job, birthdate, country, language }: UserProfile,
  interfaceLanguage: Language,
): CuratedList {
  // The same filters form the key and the request, so a changed filter also changes the key. A job
  // list has a key like {"job":"x"}; the differing filter names keep the variants apart.
  const list = <Filters>(filters: Filters, read: (page: CurationPage & Filters) => Answer) => ({
    key: JSON.stringify(filters),
    // The filters are spread last, so page values cannot replace them.
    load: (page: CurationPage) => read({ ...page, ...filters }),
  })
  const birthEra = getBirthEra(birthdate)
  if (variant === PeerCurationListVariant.Followers)
    return list({ language: interfaceLanguage, country }, core.user.listPeersByFollowers)
  if (variant === PeerCurationListVariant.Job && job) return list({ job }, core.user.listPeersByJob)
  if (variant === PeerCurationListVariant.Age && birthEra)
    return list({ birthEra, language }, core.user.listPeersByBirthEra)
  // Reached for a job or age list without the needed profile value, and for variants with no query
  // here, such as Friend. Callers must handle the missing `load`.
  return { key: '' }
}

export function openListedPeer({ userUid }: ListedPeer, variant: PeerCurationListVariant): void {
  navigateTo(RouteName.PeerHomeScreen, { userUid, fromWhere: 'vaz탭' })
  trackEvent({ eventName: EventNames.press_peer_curation_profile, data: { variant } })
}
