/*
 * Shows a horizontal strip of avatars that loads more people as it is scrolled. The people come
 * from the store, while `usePeerFeed` supplies the loading status and the function for fetching
 * more; it also gets a callback that rewinds the strip. Blocked people are filtered out on each
 * render, so blocking someone takes effect without a new request.
 */
import { useNavigation } from '@react-navigation/native'
import { useRef } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'
import { getBadgesArray } from '#/domain/lights/badge-levels'
import type { UserProfile } from '#/domain/people/user-profile'
import { isFollowing } from '#/features/social/following'
import { t } from '#/localization/translation'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { MobileUserInfoAvatar } from '#/ui/profile'
import { Skeleton } from '#/ui/skeleton'
import { Touchable } from '#/ui/touchable'
import { usePeerFeed } from './use-peer-feed'

/**
 * Used both for the item style and for `getItemLayout`, which have to agree. The item at index 3
 * is reported at 3 * 65 = 195.
 */
const ITEM_WIDTH = 65
/**
 * Seven items of 65 units make a row of 455.
 */
const PLACEHOLDERS = [1, 2, 3, 4, 5, 6, 7]

function Avatar({ peer }: { peer: UserProfile }) {
  const { userUid, nickname, isOnline } = peer
  // The selector returns a boolean, so a store change renders an avatar again only if it changes
  // that person's follow state.
  const isFollowed = useAppSelector(state => isFollowing(state, userUid))
  // Describes the colours of the ring and the dot for screen readers.
  const signs = [
    isFollowed && t('PROFILE_FOLLOWING_BUTTON'),
    isOnline && t('PEER_ONLINE_LABEL'),
  ].filter(Boolean)
  return (
    <Touchable
      onPress={() => navigateTo(RouteName.PeerHomeScreen, { userUid, fromWhere: '리스트' })}
      style={styles.item}
    >
      <MobileUserInfoAvatar
        uri={peer.profileImage}
        nickname={nickname}
        userCreatedAt={peer.createdAt}
        badges={getBadgesArray(peer)}
        isHighlight={isFollowed}
        isUserActive={isOnline}
      />
      {signs.length > 0 && <View role="img" aria-label={signs.join(', ')} />}
    </Touchable>
  )
}

const Placeholders = () =>
  PLACEHOLDERS.map(key => (
    <View key={key} style={[styles.item, styles.placeholder]}>
      <Skeleton circle width={52} height={52} />
      <Skeleton width={45} height={11} />
    </View>
  ))

/** Shows the people whom the viewer follows, and then others who use the same language. */
export function PeerList({ viewer }: { viewer: UserProfile }) {
  const navigation = useNavigation()
  // Empty until the list is mounted, hence the optional call below.
  const list = useRef<FlatList<UserProfile>>(null)
  // Filtered below instead of in the selector, which would return a new array each time and cause
  // needless renders.
  const peers = useAppSelector(({ home }) => home.peersFeed)
  const { status, fetchMore } = usePeerFeed(viewer, () =>
    list.current?.scrollToOffset({ offset: 0, animated: false }),
  )
  return (
    <FlatList
      ref={list}
      horizontal
      // The list in the store can still contain people who have been blocked since.
      data={peers.filter(({ userUid }) => !viewer.blockedUserUids.includes(userUid))}
      keyExtractor={peer => peer.userUid}
      renderItem={({ item }) => <Avatar peer={item} />}
      getItemLayout={(_, index) => ({ index, length: ITEM_WIDTH, offset: index * ITEM_WIDTH })}
      ListEmptyComponent={
        status === 'loading' ? (
          <View style={styles.row}>
            <Placeholders />
          </View>
        ) : null
      }
      // In a browser, a covered list has no height and always counts as scrolled to the end.
      onEndReached={() => status === 'loaded' && navigation.isFocused() && fetchMore()}
      onEndReachedThreshold={1}
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={styles.contents}
    />
  )
}

/**
 * The minimum height keeps the strip's place if it is empty, so the sections below do not jump.
 */
const styles = StyleSheet.create({
  strip: { flexGrow: 0, minHeight: 92 },
  contents: { paddingTop: 10, paddingHorizontal: 16 },
  row: { flexDirection: 'row' },
  item: { width: ITEM_WIDTH },
  placeholder: { alignItems: 'center', gap: 10, paddingTop: 2 },
})
