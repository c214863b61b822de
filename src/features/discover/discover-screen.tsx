/*
 * Shows the recommendation page: a heading, a tab bar and the body of the chosen tab.
 * `useDiscoverTabs` derives the tab state from the screen's props, and its result is spread into
 * the bar, which reports presses through it. The bodies are mapped from DISCOVER_TABS, so the bar
 * and the bodies share one order and one set of keys.
 */
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { RecommendRoutineTabValue } from '#/domain/enums'
import { t } from '#/localization/translation'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { gray90, white } from '#/ui/colors'
import { Headline2 } from '#/ui/typography'
import { DISCOVER_TABS, DiscoverTabBar } from './discover-tab-bar'
import { RoutineFeed } from './feed/routine-feed'
import { RoutineListByCategory } from './themes/routine-list-by-category'
import { TrackRoutineFeed } from './track-routine-feed'
import { useDiscoverTabs } from './use-discover-tabs'

/**
 * Needs an entry for the key of each tab in DISCOVER_TABS, because the screen looks up the body by
 * that key. The elements are created once, when the module loads, so a new render of the screen
 * hands React the same elements and it can skip them.
 */
const contents = {
  [RecommendRoutineTabValue.routines]: <RoutineFeed />,
  [RecommendRoutineTabValue.themeRoutine]: <RoutineListByCategory />,
  [RecommendRoutineTabValue.trackRoutine]: <TrackRoutineFeed />,
}

export default function RecommendRoutinesScreen(props: ScreenProps<RouteName.RecommendRoutines>) {
  const { top } = useSafeAreaInsets()
  const tabs = useDiscoverTabs(props)
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <Headline2 role="heading" aria-level={1} color={gray90} style={styles.heading}>
        {t('RECOMMEND_ROUTINES_SCREEN_RECOMMEND')}
      </Headline2>
      <DiscoverTabBar {...tabs} />
      {/* All tabs stay mounted, so that they keep their filter and scroll position. */}
      {DISCOVER_TABS.map(({ key }) => (
        <View key={key} style={key === tabs.chosen ? styles.page : styles.hidden}>
          {contents[key]}
        </View>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: white },
  heading: { paddingTop: 16, paddingBottom: 4, paddingHorizontal: 20 },
  hidden: { display: 'none' },
})
