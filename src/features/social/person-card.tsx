/*
 * Turns a user profile into a ProfileCard, both for the user's own card and for another person's.
 * The badges and the day count are worked out during render. A press on a link is first reported
 * through onOpenLink, then the address is opened in the background.
 */
import { getInstagramLink } from '#/assets/links'
import { getDayCountWithStartedAt } from '#/domain/dates'
import { type BadgeCounts, getBadgesObject } from '#/domain/lights/badge-levels'
import type { UserProfile } from '#/domain/people/user-profile'
import { inBackground } from '#/platform/background'
import { openWebAddress } from '#/services/web-address'
import { useAppSelector } from '#/store/hooks'
import { ProfileCard } from '#/ui/profile'

interface PersonCardProps {
  profile: UserProfile
  /** For the user's own card: counts that include days that are not in the profile yet. */
  badgeCounts?: BadgeCounts
  /** For another person's card. */
  readonly?: boolean
  onPressBadge?(): void
  onOpenLink?(linkType: 'instagram' | 'external'): void
}

/**
 * The counts fall back to the profile itself, which carries the same fields. The default can refer
 * to profile because that is destructured first.
 */
export function PersonCard({
  profile,
  badgeCounts = profile,
  readonly,
  onPressBadge,
  onOpenLink,
}: PersonCardProps) {
  // Comes from the store and not from the clock, so the day count is redone when the stored date
  // changes.
  const today = useAppSelector(({ home }) => home.currentDate)
  const { instagram, externalUrl } = profile.urls
  return (
    <ProfileCard
      uri={profile.profileImage}
      nickname={profile.nickname}
      searchname={profile.searchname}
      createdAt={profile.createdAt}
      badges={getBadgesObject(badgeCounts)}
      dayCount={getDayCountWithStartedAt(profile.startedAt, today)}
      introduction={profile.introduction}
      profileSize={76}
      urls={profile.urls}
      readonly={readonly}
      onPressBadge={onPressBadge}
      onPressInstagramUrl={() => {
        onOpenLink?.('instagram')
        inBackground(openWebAddress(instagram && getInstagramLink(instagram)), 'openWebAddress')
      }}
      onPressExternalUrl={() => {
        onOpenLink?.('external')
        inBackground(openWebAddress(externalUrl), 'openWebAddress')
      }}
    />
  )
}
