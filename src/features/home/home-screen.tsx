import { useRef, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { HomeTabValue } from '#/domain/enums'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { formatBoolean } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import { useAppSelector, useAppStore } from '#/store/hooks'
import type { RootState } from '#/store/reducers'
import { recordMemoDismissed } from '#/store/slices/home'
import { userRestFinishRequested } from '#/store/slices/user'
import { gray5, white } from '#/ui/colors'
import { Pager } from '#/ui/pager'
import { Pressable } from '#/ui/pressable'
import { PullToRefresh } from '#/ui/screen/pull-to-refresh'
import { UnseenHeading } from '#/ui/screen/unseen-heading'
import { HomeActionButton } from './actions/home-action-button'
import { HomeTrafficLight } from './header/home-traffic-light'
import { RoutineRecordMemoForm } from './memo/routine-record-memo-form'
import { openRowMenu } from './menus/open-row-menu'
import { RecommendRoutineOnboarding, useDiscoverDot } from './start-up/discover-hints'
import { StartUp } from './start-up/start-up'
import { NoticeBanner, useNotice } from './start-up/use-notice'
import { useRestWelcome } from './start-up/use-rest-welcome'
import { HomeTabBar, homeTabs } from './tab-bar'
import { HomeTablePanel } from './table/panel'
import { closeRecordOptions } from './table/use-record-options'
import { HomeTableTodoPanel } from './todos/panel'
import { showSwipeHint } from './todos/swipe-hint'
import { useHomeRefresh } from './use-home-refresh'
import { useLowWindow } from './use-low-window'

const panels = { [HomeTabValue.routine]: HomeTablePanel, [HomeTabValue.todo]: HomeTableTodoPanel }

/** The add button is hidden while the memo bar is open and during the first tutorials. */
function mayAdd({ home, user, onboarding }: RootState): boolean {
  if (home.homeMemo || !user.profile) return false
  const { habitShoppingOnboardingComplete, habitTableOnboardingComplete } =
    user.profile.interactionFlag
  return (
    onboarding.onboardingRoutineSuccessTitleList.length === 0 ||
    (habitShoppingOnboardingComplete && habitTableOnboardingComplete)
  )
}

export default function HomeScreen() {
  const store = useAppStore()
  const { dispatch, getState } = store
  const { top } = useSafeAreaInsets()
  const [selectedTab, setSelectedTab] = useState(HomeTabValue.routine)
  const hasAddButton = useAppSelector(mayAdd)
  const { refresh, isFocused } = useHomeRefresh(selectedTab)
  const notice = useNotice(isFocused)
  useRestWelcome()
  useDiscoverDot(isFocused)

  const selectTab = (tab: HomeTabValue) => {
    // The pager also reports tab changes that the app itself made.
    if (tab === selectedTab) return
    const { home } = getState()
    if (home.selectedInfo) closeRecordOptions(store)
    else if (home.homeMemo) dispatch(recordMemoDismissed())
    if (tab === HomeTabValue.todo)
      showSwipeHint(getState().user.profile, () => setSelectedTab(HomeTabValue.routine))
    setSelectedTab(tab)
    trackEvent({
      eventName: EventNames.swipe_routine_and_retrospect,
      data: {
        FromTo: tab === HomeTabValue.routine ? '회고 -> 루틴' : '루틴 -> 회고',
        isMe: formatBoolean(true),
      },
    })
  }

  const scroller = useRef<ScrollView>(null)
  const isLow = useLowWindow()
  const table = (
    <>
      <Pressable tabIndex={-1} onPress={() => closeRecordOptions(store)} style={styles.header}>
        {notice && <NoticeBanner {...notice} />}
        <HomeTrafficLight homeTabValue={selectedTab} />
      </Pressable>
      <Pager
        index={homeTabs.indexOf(selectedTab)}
        onIndexChange={index => selectTab(homeTabs[index]!)}
        tabBar={<HomeTabBar selectedTab={selectedTab} onPressTab={selectTab} />}
        style={styles.tabs}
      >
        {homeTabs.map(tab => {
          const Panel = panels[tab]
          return (
            <Panel
              key={tab}
              scroller={isLow ? scroller : undefined}
              onRefresh={refresh}
              // The table has a loading indicator of its own.
              refreshing={false}
              onFinishUserRest={() => dispatch(userRestFinishRequested())}
              openRowMenu={openRowMenu}
            />
          )
        })}
      </Pager>
    </>
  )

  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <UnseenHeading text={t('ROOT_NAVIGATION_HOME_TAB_LABEL')} />
      {isLow ? (
        <ScrollView
          ref={scroller}
          keyboardShouldPersistTaps="handled"
          refreshControl={<PullToRefresh refreshing={false} onRefresh={refresh} />}
          contentContainerStyle={styles.page}
        >
          {table}
        </ScrollView>
      ) : (
        table
      )}
      <StartUp />
      <RecommendRoutineOnboarding />
      {/* The group runner, which opens above Home, has its own memo bar. */}
      {isFocused && <RoutineRecordMemoForm />}
      {hasAddButton && <HomeActionButton selectedTab={selectedTab} />}
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: white },
  page: { flexGrow: 1 },
  header: { cursor: 'auto' },
  tabs: { backgroundColor: gray5 },
})
