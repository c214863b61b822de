/*
 * Builds the social tab: a header with search and notifications, and below it a scrolling page of
 * people. The page needs the user's profile and passes it down to the lists; without one only the
 * header appears. Besides layout, the code reports visits, the first scroll and some presses to
 * analytics.
 */
import { useIsFocused } from '@react-navigation/native'
import { Fragment, useEffect, useRef } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import type { UserProfile } from '#/domain/people/user-profile'
import { t, translate } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { openInvitations } from '#/services/open-invitations'
import { PeerCurationListVariant } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { gray5, gray90, LIGHT_COLORS, lightYellow10 } from '#/ui/colors'
import { Dot } from '#/ui/dot'
import { SearchIcon } from '#/ui/icons'
import { BtAlarmIcon } from '#/ui/icons/later'
import { InviteFriendsBanner } from '#/ui/invite-friends-banner'
import { HeaderButton } from '#/ui/screen/header-buttons'
import { Headline2, Headline3, Headline5 } from '#/ui/typography'
import { PeerList } from './peer-list'
import { CuratedSection, FriendSection } from './sections'

/**
 * The friend list is left out, because it has a section of its own near the end of the page.
 */
const { Followers, Job, Age } = PeerCurationListVariant

function openSearch(): void {
  trackEvent({ eventName: EventNames.press_search_screen_icon })
  navigateTo(RouteName.PeerSearch)
}

/**
 * The dot is only visual, so the label carries the unread state for screen readers.
 */
function Bell() {
  const hasUnread = useAppSelector(({ notification }) => notification.alertShowed)
  return (
    <HeaderButton
      label={
        hasUnread
          ? t('PEER_CURATION_SCREEN_NOTIFICATIONS_UNREAD_LABEL')
          : translate(RouteName.Notification)
      }
      icon={
        <View>
          <BtAlarmIcon width={24} height={24} fillColor={gray90} />
          {hasUnread && <Dot size={5} color={LIGHT_COLORS.lightRed40} style={styles.dot} />}
        </View>
      }
      onPress={() => {
        // `hasUnread` is the value from the last render, so navigating first does not affect the
        // check below.
        navigateTo(RouteName.Notification)
        if (hasUnread) trackEvent({ eventName: EventNames.press_alarm_tab })
      }}
    />
  )
}

function People({ viewer }: { viewer: UserProfile }) {
  // A ref rather than state, because changing it must not render the page again. It lasts as long
  // as this component, so the event is sent once per mount.
  const hasScrolled = useRef(false)

  function trackScroll(): void {
    if (!hasScrolled.current) trackEvent({ eventName: EventNames.Scroll_PeerTab })
    hasScrolled.current = true
  }

  // Scroll events arrive at most every 500 ms, which is enough for noticing that scrolling began.
  return (
    <ScrollView onScroll={trackScroll} scrollEventThrottle={500}>
      <Headline3 role="heading" color={gray90} style={styles.fellows}>
        {t('PEER_CURATION_SCREEN_VIEW_FELLOW_PEERS')}
      </Headline3>
      <PeerList viewer={viewer} />
      {[Followers, Job, Age].map(variant => (
        <Fragment key={variant}>
          <CuratedSection variant={variant} viewer={viewer} />
          <View style={styles.band} />
        </Fragment>
      ))}
      <FriendSection viewer={viewer} />
      <InviteFriendsBanner
        onPress={() => openInvitations('social tab banner')}
        style={styles.banner}
      >
        <Headline5 color={gray90}>{t('PEER_CURATION_SCREEN_INVITE_FRIENDS_BANNER_TEXT')}</Headline5>
      </InviteFriendsBanner>
    </ScrollView>
  )
}

export default function PeerCurationScreen() {
  const { top } = useSafeAreaInsets()
  const viewer = useAppSelector(({ user }) => user.profile)
  const isFocused = useIsFocused()
  useEffect(() => {
    // Runs again each time the tab regains focus, as a screen in a navigator can stay mounted
    // while another is shown; losing focus sends nothing.
    if (isFocused) trackEvent({ eventName: EventNames.view_social_tab })
  }, [isFocused])

  // The `key` below remounts the page for another user, which resets the scroll position, the
  // tracking flag and whatever the lists keep in local state.
  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <View style={styles.header}>
        <Headline2 role="heading" aria-level={1} color={gray90} style={styles.title}>
          {t('PEER_CURATION_SCREEN_SOCIAL')}
        </Headline2>
        <HeaderButton
          label={translate(RouteName.PeerSearch)}
          icon={<SearchIcon width={24} height={24} fillColor={gray90} />}
          onPress={openSearch}
        />
        <Bell />
      </View>
      {viewer && <People key={viewer.userUid} viewer={viewer} />}
    </View>
  )
}

/**
 * `dot` is placed relative to the View around the bell icon, one unit beyond its top right corner.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingTop: 12,
    paddingLeft: 20,
    paddingRight: 8,
  },
  title: { flex: 1 },
  dot: { position: 'absolute', top: -1, right: -1 },
  fellows: { paddingTop: 12, paddingHorizontal: 20 },
  band: { height: 6, backgroundColor: gray5 },
  banner: { backgroundColor: lightYellow10 },
})
