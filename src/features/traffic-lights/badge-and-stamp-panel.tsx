import { useIsFocused } from '@react-navigation/native'
import { useAtomValue } from 'jotai'
import { type Ref, useEffect, useState } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'
import { core } from '#/data/core'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { useAppDispatch, useAppSelector, useAppStore } from '#/store/hooks'
import { achievementTabAlertHidden } from '#/store/slices/achievements'
import { gray100 } from '#/ui/colors'
import { PullToRefresh } from '#/ui/screen/pull-to-refresh'
import { Title18Bold } from '#/ui/text-presets'
import { BadgeSummary } from './badges/badge-summary'
import { getAchievements, type StampGroup } from './stamps/catalogue'
import { StampSection } from './stamps/stamp-section'
import { fetchAchievements } from './stamps/use-achievements'

const REFRESH_TIME = 500

/** Removes the tab's alert, and stores that the person has seen the notice about a lost badge. */
function useNewsSeen(isSeen: boolean): void {
  const dispatch = useAppDispatch()
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  const hasAlert = useAppSelector(({ achievements }) => achievements.isAchievementTabAlert)
  const isPopupOpen = useAppSelector(({ badge }) => badge.isBadgeReacquisitionPopupOpened)
  useEffect(() => {
    if (isSeen && hasAlert) dispatch(achievementTabAlertHidden())
  }, [dispatch, isSeen, hasAlert])
  useEffect(() => {
    if (isSeen && isPopupOpen && userUid)
      inBackground(core.badge.updateReacquisitionPopupShown(userUid))
  }, [isSeen, isPopupOpen, userUid])
}

/** Loads the stamps initially and after each pull to refresh. */
function useRefresh() {
  const store = useAppStore()
  const [isRefreshing, setIsRefreshing] = useState(false)
  useEffect(() => {
    if (!isRefreshing) inBackground(fetchAchievements(store), 'fetchAchievements')
  }, [store, isRefreshing])
  useEffect(() => {
    if (!isRefreshing) return
    const timer = setTimeout(() => setIsRefreshing(false), REFRESH_TIME)
    return () => clearTimeout(timer)
  }, [isRefreshing])
  return { isRefreshing, refresh: () => setIsRefreshing(true) }
}

interface PanelProps {
  /** Can be used to scroll to a group of stamps by its index. */
  badgeAndStampFlatListRef?: Ref<FlatList<StampGroup>>
  /** False while the pager shows another page. News then stays unseen. */
  isSelected?: boolean
}

function StampList({ badgeAndStampFlatListRef }: PanelProps) {
  const { isRefreshing, refresh } = useRefresh()
  return (
    <FlatList
      ref={badgeAndStampFlatListRef}
      data={getAchievements()}
      keyExtractor={({ title }) => title}
      renderItem={({ item }) => <StampSection {...item} />}
      ListHeaderComponent={
        <View style={styles.header}>
          <BadgeSummary isRefreshing={isRefreshing} />
          <Title18Bold role="heading" color={gray100}>
            {t('BADGE_AND_STAMP_PANEL_HEADER_COMPONENT_STAMP_MISSION')}
          </Title18Bold>
        </View>
      }
      refreshControl={<PullToRefresh refreshing={isRefreshing} onRefresh={refresh} />}
      // The list throws without this if it has not been measured yet.
      onScrollToIndexFailed={() => {}}
      scrollEventThrottle={8}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.contents}
    />
  )
}

export function BadgeAndStampPanel({ badgeAndStampFlatListRef, isSelected = true }: PanelProps) {
  const language = useAtomValue(languageAtom)
  useNewsSeen(useIsFocused() && isSelected)
  return <StampList key={language} badgeAndStampFlatListRef={badgeAndStampFlatListRef} />
}

const styles = StyleSheet.create({
  contents: {
    width: '100%',
    maxWidth: 600,
    alignSelf: 'center',
    paddingVertical: 16,
    paddingHorizontal: 20,
  },
  header: { gap: 32 },
})
