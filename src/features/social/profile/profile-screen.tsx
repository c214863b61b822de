/*
 * Shows the user's own profile as two pages, one with information and one with badges and stamps.
 * The tab labels, the pager and the badges on the first page all change the same page state. A
 * route parameter can ask for a stamp group: it forces the badge page, and a timer then clears the
 * parameter and scrolls to the group.
 */
import { useIsFocused } from '@react-navigation/native'
import { useEffect, useRef, useState } from 'react'
import { type FlatList, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { BadgeAndStampPanel } from '#/features/traffic-lights/badge-and-stamp-panel'
import type { StampGroup } from '#/features/traffic-lights/stamps/catalogue'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { gray90 } from '#/ui/colors'
import { Pager } from '#/ui/pager'
import { TabLabels } from '#/ui/tab-labels'
import { Headline2 } from '#/ui/typography'
import { ProfileInformation } from './profile-information'

/**
 * The order must match the children of Pager, as the same index picks the tab, the page and the
 * tracked name.
 */
const pages = [
  { label: 'PROFILE_SCREEN_INFORMATION_TAB_LABEL', trackedAs: 'my' },
  { label: 'STATISTICS_SCREEN_TABS_BADGE_AND_STAMPS', trackedAs: 'badge' },
] as const
const BADGE_PAGE = 1
const SCROLL_DELAY = 200

export default function ProfileScreen({ route, navigation }: ScreenProps<RouteName.Profile>) {
  const { top } = useSafeAreaInsets()
  const profile = useAppSelector(({ user }) => user.profile)
  const isFocused = useIsFocused()
  const stamps = useRef<FlatList<StampGroup>>(null)
  // The position of a group in the stamp list. 0 is a valid position, hence the comparisons with
  // undefined.
  const stampGroup = route.params?.scrollToIndex
  const [page, setPage] = useState(0)
  // Set during render, so React starts over with the badge page before the effects run. Opening
  // the screen with a stamp group is thus tracked as 'badge', without a 'my' before it. The check
  // of page keeps this from repeating endlessly.
  if (stampGroup !== undefined && page !== BADGE_PAGE) setPage(BADGE_PAGE)

  useEffect(() => {
    // Coming back to the screen counts as a new view, and so does a change of page. A change while
    // the screen is out of focus does not.
    if (isFocused)
      trackEvent({ eventName: EventNames.view_my_tab, data: { tab: pages[page].trackedAs } })
  }, [isFocused, page])

  useEffect(() => {
    if (!isFocused || stampGroup === undefined) return
    const timer = setTimeout(() => {
      // As long as the parameter is set, the page is forced back to the badges. Clearing it frees
      // the tabs and lets the same group be asked for again later.
      navigation.setParams({ scrollToIndex: undefined })
      // A link can contain any number, and the list throws if the index does not exist.
      if (stamps.current?.props.data?.[stampGroup])
        stamps.current.scrollToIndex({ index: stampGroup })
    }, SCROLL_DELAY)
    // Losing focus within the 200 ms cancels the scroll, but the parameter stays, so the next
    // focus tries again.
    return () => clearTimeout(timer)
  }, [navigation, isFocused, stampGroup])

  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <Headline2 role="heading" aria-level={1} color={gray90} style={styles.heading}>
        {t('PROFILE_SCREEN_TITLE')}
      </Headline2>
      <TabLabels
        tabs={pages.map(({ label }) => ({ label: t(label) }))}
        index={page}
        onChoose={setPage}
      />
      {profile && (
        <Pager lazy index={page} onIndexChange={setPage}>
          <ProfileInformation profile={profile} navigateToBadgeTab={() => setPage(BADGE_PAGE)} />
          <BadgeAndStampPanel badgeAndStampFlatListRef={stamps} isSelected={page === BADGE_PAGE} />
        </Pager>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  heading: { paddingTop: 16, paddingBottom: 4, paddingHorizontal: 20 },
})
