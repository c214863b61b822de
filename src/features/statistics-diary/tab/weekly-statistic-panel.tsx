/*
 * Shows the weekly statistics below a week picker, or the empty view if no routine has a row. The
 * content is chosen inside Loaded, after the hook has supplied the data.
 */
import { DateRangePicker } from '#/features/statistics-diary/controls/date-range-picker'
import { Loaded } from '#/ui/screen/loaded'
import { UnconfirmedNotice } from '#/ui/screen/unconfirmed-notice'
import { PanelPage } from './panel-page'
import { StatisticsEmptyView } from './statistics-empty-view'
import type { PanelProps } from './use-period'
import { useWeeklyStatistics } from './use-weekly-statistics'
import { WeeklyStatisticView } from './weekly-statistic-view'

export function WeeklyStatisticPanel({ isShown }: PanelProps) {
  // Undefined statistics mean that the week is not loaded yet. The guide stays visible then, and
  // is hidden only for a week known to have no rows.
  const { data, statistics, range, refresh } = useWeeklyStatistics(isShown)
  return (
    <PanelPage isRefreshing={data.isRefreshing} onRefresh={refresh}>
      <DateRangePicker unit="week" {...range} visibleGuide={statistics?.data.length !== 0} />
      <UnconfirmedNotice isConfirmed={data.value?.isConfirmed} />
      <Loaded data={data}>
        {() =>
          statistics?.data.length ? (
            <WeeklyStatisticView {...statistics} />
          ) : (
            <StatisticsEmptyView />
          )
        }
      </Loaded>
    </PanelPage>
  )
}
