/*
 * Draws one person of a curated list as a card with picture, badges, name, introduction and follow
 * button. Pressing the upper part opens the person, while the follow button sits outside that
 * touch area and toggles the follow in the store. The measures and styles are exported, so that
 * neighbouring tiles and loading placeholders match the card.
 */
import { StyleSheet, View } from 'react-native'
import { getBadgesArray } from '#/domain/lights/badge-levels'
import { asUserProfile } from '#/domain/people/social-profiles'
import { onOneLine } from '#/domain/texts'
import { CategoryChips } from '#/features/social/find/category-chips'
import { type ListedPeer, openListedPeer } from '#/features/social/find/curated-lists'
import { FollowButton } from '#/features/social/follow-button'
import { isFollowing, refreshFollowing, toggleFollow } from '#/features/social/following'
import { inBackground } from '#/platform/background'
import { PeerCurationListVariant } from '#/services/route-params'
import { useAppStore } from '#/store/hooks'
import { gray10, gray60, gray90 } from '#/ui/colors'
import { Badges, ProfileImage } from '#/ui/profile'
import { Touchable } from '#/ui/touchable'
import { Headline5, Paragraph4 } from '#/ui/typography'

/**
 * The card itself takes only the width from here; its height follows from the contents.
 */
export const CARD = { width: 156, height: 236 }

export function PeerCard({
  peer,
  variant,
}: {
  peer: ListedPeer
  variant: PeerCurationListVariant
}) {
  const store = useAppStore()
  const { userUid, nickname } = peer

  function follow(): void {
    // Uses the card's data until the complete profile has loaded.
    toggleFollow(store, asUserProfile(peer), '소셜 탭 vaz 리스트')
    // Must come after the toggle, since it looks at the new state: the refresh follows a new
    // follow, not an unfollow.
    if (isFollowing(store.getState(), userUid)) inBackground(refreshFollowing(store, userUid))
  }

  return (
    <View style={cardStyles.card}>
      <Touchable onPress={() => openListedPeer(peer, variant)} style={cardStyles.person}>
        <ProfileImage
          width={66}
          uri={peer.profileImage}
          nickname={nickname}
          createdAt={peer.createdAt}
        />
        <View style={cardStyles.badges}>
          <Badges badges={getBadgesArray(peer)} flexDirection="row" padding={2} />
        </View>
        <Headline5 color={gray90} numberOfLines={1}>
          {nickname}
        </Headline5>
        <Paragraph4
          color={gray60}
          textAlign="center"
          numberOfLines={2}
          style={cardStyles.introduction}
        >
          {onOneLine(peer.introduction)}
        </Paragraph4>
        {variant !== PeerCurationListVariant.Friend && (
          <CategoryChips categories={peer.routineCategories} most={2} />
        )}
      </Touchable>
      <FollowButton peer={peer} onPress={follow} />
    </View>
  )
}

/**
 * The negative margin pulls the badges over the picture: with the gap of 4 they start 18 - 4 = 14
 * above its lower edge. The introduction reserves height even if it is short or empty, and
 * `person` grows, which helps the follow buttons of neighbouring cards to line up.
 */
export const cardStyles = StyleSheet.create({
  card: {
    width: CARD.width,
    gap: 12,
    padding: 12,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: gray10,
  },
  person: { flexGrow: 1, alignItems: 'center', gap: 4 },
  badges: { height: 24, marginTop: -18 },
  introduction: { minHeight: 36, maxWidth: '100%' },
})
