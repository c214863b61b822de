/*
 * Fills the shared home table frame with to-dos. The store's table is filtered down to ids, and
 * each id is drawn by a row that gets its handlers from the to-do actions, the record options and
 * the local `pressRow`. The same actions also serve the option bar, whose position comes from
 * `useRecordOptions`.
 */
import equal from 'fast-deep-equal'
import { HomeTabValue } from '#/domain/enums'
import { type HomeTableItemInfo, HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { filterTodos } from '#/domain/home-table/home-table-view'
import { HomeTableFrame } from '#/features/home/table/frame'
import type { HomeTablePanelProps } from '#/features/home/table/panel-props'
import { StoredHomeTableRow } from '#/features/home/table/stored-row'
import { closeRecordOptions, useRecordOptions } from '#/features/home/table/use-record-options'
import { useTimeFilter } from '#/features/home/table/use-time-filter'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { useAppSelector, useAppStore } from '#/store/hooks'
import type { Measures } from '#/store/slices/onboarding'
import { useTodoRecordActions } from './use-todo-record-actions'

export function HomeTableTodoPanel({ openRowMenu, ...frame }: HomeTablePanelProps) {
  const store = useAppStore()
  const { timeFilter, handlePressTimeFilter } = useTimeFilter({ selectedTab: HomeTabValue.todo })
  // Compared by content, so a store change that leaves the same ids in the same order does not
  // re-render the panel.
  const todoIds = useAppSelector(
    ({ home }) => filterTodos(home.homeTableData, { ...home, timeFilter }),
    equal,
  )
  const { place, openRecordOptions } = useRecordOptions()
  const { rowReports, optionHandlers } = useTodoRecordActions()

  const pressRow = (info: HomeTableItemInfo, isCensored: boolean, measures: Measures | null) => {
    if (isCensored || !measures) return
    // While a row's options are open, a press just closes them and opens no menu. The state is
    // read at press time, so the panel need not subscribe to it.
    if (store.getState().home.selectedInfo) {
      closeRecordOptions(store)
      return
    }
    trackEvent({ eventName: EventNames.press_active_todo })
    openRowMenu({ info, measures, selectedGroup: [], isFolded: false })
  }

  // The props after the spread win over same-named ones in `frame`. Numbering follows the filtered
  // order: with three to-dos, index 2 gets number 3 and is the last.
  return (
    <HomeTableFrame
      {...frame}
      variant={HomeTableItemVariant.Todo}
      entries={todoIds}
      timeFilter={timeFilter}
      onPressTimeFilter={handlePressTimeFilter}
      optionPlace={place}
      optionHandlers={optionHandlers}
      renderEntry={(id, index) => (
        <StoredHomeTableRow
          id={id}
          seq={index + 1}
          isFirst={index === 0}
          isLast={index === todoIds.length - 1}
          {...rowReports}
          onPressHomeTableRow={pressRow}
          onLongPressRecordCell={openRecordOptions}
        />
      )}
    />
  )
}
