import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import type { PeerWeek } from '#/domain/people/peer-week'
import type { UserProfile } from '#/domain/people/user-profile'
import { FollowButton } from '#/features/social/follow-button'
import { checkFollow, toggleFollow } from '#/features/social/following'
import { PersonCard } from '#/features/social/person-card'
import { inBackground } from '#/platform/background'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { RouteName } from '#/services/routes'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { describeFollow } from './tracking'

const trackLink = (linkType: string) =>
  trackEvent({ eventName: EventNames.press_sns_link, data: { linkType } })

export function PeerHeader({ peer, week }: { peer: UserProfile; week?: PeerWeek }) {
  const store = useAppStore()
  const isOneself = useAppSelector(({ user }) => user.profile?.userUid === peer.userUid)
  useEffect(() => inBackground(checkFollow(store, peer)), [store, peer])
  const follow = () =>
    toggleFollow(store, peer, RouteName.PeerHomeScreen, describeFollow(peer, week))
  return (
    <View style={styles.header}>
      <PersonCard profile={peer} readonly onOpenLink={trackLink} />
      {!isOneself && <FollowButton peer={peer} onPress={follow} />}
    </View>
  )
}

const styles = StyleSheet.create({ header: { gap: 24, padding: 20 } })
