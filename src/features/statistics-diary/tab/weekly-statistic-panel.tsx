import { DateRangePicker } from '#/features/statistics-diary/controls/date-range-picker'
import { UnconfirmedNotice } from '#/features/statistics-diary/controls/unconfirmed-notice'
import { Loaded } from '#/ui/screen/loaded'
import { PanelPage } from './panel-page'
import { StatisticsEmptyView } from './statistics-empty-view'
import type { PanelProps } from './use-period'
import { useWeeklyStatistics } from './use-weekly-statistics'
import { WeeklyStatisticView } from './weekly-statistic-view'

export function WeeklyStatisticPanel({ isShown }: PanelProps) {
  const { data, statistics, range, refresh } = useWeeklyStatistics(isShown)
  return (
    <PanelPage isRefreshing={data.isRefreshing} onRefresh={refresh}>
      <DateRangePicker unit="week" {...range} visibleGuide={statistics?.data.length !== 0} />
      <UnconfirmedNotice data={data} />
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
