import { useAtomValue } from 'jotai'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { Platform, Pressable, StyleSheet, View, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { TabView } from 'react-native-tab-view'
import { HomeTabValue } from '#/domain/enums'
import { setInert } from '#/platform/inert'
import { watchMouseDrags } from '#/platform/mouse-drag'
import { trackEvent } from '#/services/analytics'
import { formatBoolean } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import { useAppSelector, useAppStore } from '#/store/hooks'
import type { RootState } from '#/store/reducers'
import { recordMemoDismissed } from '#/store/slices/home'
import { gray5, white } from '#/ui/colors'
import { windowWidthAtom } from '#/ui/window-size'
import { HomeActionButton } from './actions/home-action-button'
import { HomeTrafficLight } from './header/home-traffic-light'
import { RoutineRecordMemoForm } from './memo/routine-record-memo-form'
import { openRowMenu } from './menus/open-row-menu'
import { RecommendRoutineOnboarding, useDiscoverDot } from './start-up/discover-hints'
import { StartUp } from './start-up/start-up'
import { NoticeBanner, useNotice } from './start-up/use-notice'
import { useUserRestEnd } from './start-up/use-user-rest-end'
import { HomeTabBar, homeTabs } from './tab-bar'
import { HomeTablePanel } from './table/panel'
import { closeRecordOptions } from './table/use-record-options'
import { HomeTableTodoPanel } from './todos/panel'
import { showSwipeHint } from './todos/swipe-hint'
import { useHomeRefresh } from './use-home-refresh'

const routes = homeTabs.map(key => ({ key }))
/** A browser scrolls to what gets the focus, and would move the tabs apart to centre it. */
const neverScrolled = Platform.OS === 'web' && ({ overflow: 'clip' } as unknown as ViewStyle)
/** The share of the width after which a drag changes the tab. */
const FAR_ENOUGH = 0.25
const panels = { [HomeTabValue.routine]: HomeTablePanel, [HomeTabValue.todo]: HomeTableTodoPanel }

/** Not over the memo bar, nor while the first tutorials lead the way. */
function mayAdd({ home, user, onboarding }: RootState): boolean {
  if (home.homeMemo || !user.profile) return false
  const { habitShoppingOnboardingComplete, habitTableOnboardingComplete } =
    user.profile.interactionFlag
  return (
    onboarding.onboardingRoutineSuccessTitleList.length === 0 ||
    (habitShoppingOnboardingComplete && habitTableOnboardingComplete)
  )
}

/** The Home tab: the person's day. */
export default function HomeScreen() {
  const store = useAppStore()
  const { dispatch, getState } = store
  const windowWidth = useAtomValue(windowWidthAtom)
  const { top } = useSafeAreaInsets()
  const [selectedTab, setSelectedTab] = useState(HomeTabValue.routine)
  const hasAddButton = useAppSelector(mayAdd)
  const { refresh, isFocused } = useHomeRefresh(selectedTab)
  const notice = useNotice(isFocused)
  const finishUserRest = useUserRestEnd()
  useDiscoverDot(isFocused)

  const selectTab = (tab: HomeTabValue) => {
    // The pager also reports the tab that it was told to show.
    if (tab === selectedTab) return
    const { home } = getState()
    if (home.selectedInfo) closeRecordOptions(store)
    else if (home.homeMemo) dispatch(recordMemoDismissed())
    if (tab === HomeTabValue.todo) showSwipeHint(() => setSelectedTab(HomeTabValue.routine))
    setSelectedTab(tab)
    trackEvent({
      eventName: EventNames.swipe_routine_and_retrospect,
      data: {
        FromTo: tab === HomeTabValue.routine ? '회고 -> 루틴' : '루틴 -> 회고',
        isMe: formatBoolean(true),
      },
    })
  }

  // The pager looks at the speed at which it is let go, and a mouse mostly stands still by then.
  const pager = useRef<View>(null)
  const followDrag = useEffectEvent((distance: number) => {
    if (Math.abs(distance) < windowWidth * FAR_ENOUGH) return
    selectTab(distance < 0 ? HomeTabValue.todo : HomeTabValue.routine)
  })
  useEffect(() => watchMouseDrags(pager.current, distance => followDrag(distance)), [])

  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <Pressable tabIndex={-1} onPress={() => closeRecordOptions(store)} style={styles.header}>
        {notice && <NoticeBanner {...notice} />}
        <HomeTrafficLight homeTabValue={selectedTab} />
      </Pressable>
      <View ref={pager} style={styles.pager}>
        <TabView
          navigationState={{ index: homeTabs.indexOf(selectedTab), routes }}
          onIndexChange={index => selectTab(homeTabs[index]!)}
          initialLayout={{ width: windowWidth }}
          keyboardDismissMode="on-drag"
          renderTabBar={() => <HomeTabBar selectedTab={selectedTab} onPressTab={selectTab} />}
          renderScene={({ route }) => {
            const Panel = panels[route.key]
            return (
              <View ref={view => setInert(view, route.key !== selectedTab)} style={styles.panel}>
                <Panel
                  onRefresh={refresh}
                  // The table shows by itself that it is loading.
                  refreshing={false}
                  onFinishUserRest={finishUserRest}
                  openRowMenu={openRowMenu}
                />
              </View>
            )
          }}
          style={[styles.tabs, neverScrolled]}
        />
      </View>
      <StartUp />
      <RecommendRoutineOnboarding />
      <RoutineRecordMemoForm />
      {hasAddButton && <HomeActionButton selectedTab={selectedTab} />}
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: white },
  header: { cursor: 'auto' },
  // Selected text would end the drag.
  pager: { flex: 1, userSelect: 'none' },
  tabs: { backgroundColor: gray5 },
  panel: { flex: 1 },
})
