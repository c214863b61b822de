/*
 * Shows the monthly statistics as a virtualized list whose items are rows of cards. The hook
 * supplies the cards, the shown month and the navigation, while the window width decides how many
 * cards share a row. The date picker and the notice sit in the list header, so they scroll with
 * the cards and stay visible when there are none.
 */
import { FlashList } from '@shopify/flash-list'
import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { chunkArray } from '#/domain/lists'
import { getRoutineColor } from '#/features/statistics-diary/controls/colors'
import { DateRangePicker } from '#/features/statistics-diary/controls/date-range-picker'
import { Loaded } from '#/ui/screen/loaded'
import { PullToRefresh } from '#/ui/screen/pull-to-refresh'
import { UnconfirmedNotice } from '#/ui/screen/unconfirmed-notice'
import { windowWidthAtom } from '#/ui/window-size'
import { MonthlyCard } from './monthly-card'
import { COLUMN_GAP, layOutCards, MONTHLY_STATISTIC_PANEL_GAP } from './monthly-grid'
import { StatisticsEmptyView } from './statistics-empty-view'
import { useMonthlyStatistics } from './use-monthly-statistics'
import type { PanelProps } from './use-period'

export function MonthlyStatisticPanel({ isShown }: PanelProps) {
  const { data, cards, month, today, range, refresh } = useMonthlyStatistics(isShown)
  const { left, right } = useSafeAreaInsets()
  // The insets are subtracted first, so that in landscape the cards are sized for the area beside
  // a notch.
  const { columns, cardWidth, rowWidth } = layOutCards(useAtomValue(windowWidthAtom) - left - right)

  // Cards that are not loaded yet become an empty list, and Loaded then decides what to show in
  // its place. The picker's guide is hidden only once the cards are known to be empty. A card's
  // color follows its position in the whole list: with two columns, row 2 and column 1 give 2 * 2
  // + 1 = 5.
  return (
    <FlashList
      data={chunkArray(cards ?? [], columns)}
      renderItem={({ item: row, index }) => (
        <View style={[styles.row, { width: rowWidth }]}>
          {row.map((card, column) => (
            <MonthlyCard
              // biome-ignore lint/suspicious/noArrayIndexKey: rows are recycled with their cards
              key={column}
              card={card}
              month={month}
              today={today}
              color={getRoutineColor(index * columns + column)}
              width={cardWidth}
            />
          ))}
        </View>
      )}
      ListHeaderComponent={
        <>
          <DateRangePicker unit="month" {...range} visibleGuide={cards?.length !== 0} />
          <UnconfirmedNotice isConfirmed={data.value?.isConfirmed} />
        </>
      }
      ListEmptyComponent={<Loaded data={data}>{() => <StatisticsEmptyView />}</Loaded>}
      drawDistance={100}
      maintainVisibleContentPosition={{ disabled: true }}
      showsVerticalScrollIndicator={false}
      refreshControl={<PullToRefresh refreshing={data.isRefreshing} onRefresh={refresh} />}
      contentContainerStyle={styles.contents}
    />
  )
}

/**
 * Each row has the full row width even if its last cards are missing, so a lone last card lines up
 * with the first column instead of being centered.
 */
const styles = StyleSheet.create({
  contents: { flexGrow: 1, paddingBottom: 16 },
  row: {
    alignSelf: 'center',
    flexDirection: 'row',
    gap: COLUMN_GAP,
    paddingBottom: MONTHLY_STATISTIC_PANEL_GAP,
  },
})
