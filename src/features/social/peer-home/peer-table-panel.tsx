import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'
import { HomeTabValue } from '#/domain/enums'
import { emptyHomeTable, isGroupMarker } from '#/domain/home-table/home-table'
import { type HomeTableItemInfo, HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { filterRoutines, filterTodos, numberRoutines } from '#/domain/home-table/home-table-view'
import { getIsFirst, getIsLast } from '#/domain/home-table/organize'
import type { PeerWeek } from '#/domain/people/peer-week'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { HomeTableFilterList } from '#/features/home/table/filter-bar'
import { Gap } from '#/features/home/table/panel'
import { HomeTableRow } from '#/features/home/table/row'
import { useTimeFilter } from '#/features/home/table/use-time-filter'
import { t } from '#/localization/translation'
import { navigateTo } from '#/services/navigation'
import { RoutineFormMode, TodoFormMode } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { Empty, Loaded } from '#/ui/screen/loaded'
import type { CollapsibleListProps } from './use-collapsible-tab-view'
import type { PeerHomeState } from './use-peer-home-state'

/** Opens the form for a new routine or to-do with the values of this one. */
function copyRow(week: PeerWeek, { id, date, variant }: HomeTableItemInfo, userUid: string): void {
  if (variant === HomeTableItemVariant.Todo) {
    const todo = week.todos.find(todo => todo.id === id)?.copyWith({ userUid })
    if (todo) navigateTo(RouteName.TodoForm, { todoFormMode: TodoFormMode.Copy, todo })
    return
  }
  const version = getEffectiveTemplate({ allTemplates: week.versions[id], selectedDate: date })
  if (version)
    navigateTo(RouteName.RoutineForm, {
      routedRoutineFormMode: RoutineFormMode.Copy,
      routedRoutineVariant: RoutineVariant.Basic,
      routineRecordTemplate: version,
    })
}

interface PeerTablePanelProps {
  tab: HomeTabValue
  state: PeerHomeState
  list: CollapsibleListProps
  /** The height of the expanded header. */
  top: number
  /** Tall enough for the header to scroll away even if there are few rows. */
  minHeight: number
  onPressRecordCell(info: HomeTableItemInfo): void
}

/** Another person's routines or to-dos of a day, which can be viewed and copied. */
export function PeerTablePanel({
  tab,
  state,
  list,
  top,
  minHeight,
  onPressRecordCell,
}: PeerTablePanelProps) {
  const { week, selectedDate, startDate, finishDate, table = emptyHomeTable } = state
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  const currentDate = useAppSelector(({ home }) => home.currentDate)
  const { timeFilter, handlePressTimeFilter } = useTimeFilter({ readonly: true, selectedTab: tab })
  const isRoutineTab = tab === HomeTabValue.routine
  const filter = { currentDate, timeFilter }
  const entries = isRoutineTab
    ? filterRoutines(table, {
        ...filter,
        isAllRoutineVisible: false,
        isCompletedRoutinesHidden: false,
      })
    : filterTodos(table, { ...filter, selectedDate, isCompletedTodosHidden: false })
  const numbers = numberRoutines(entries, table.dataById)
  const hasGroups = entries.some(isGroupMarker)

  function pressRow(info: HomeTableItemInfo, isCensored: boolean): void {
    if (!isCensored && week.value && userUid) copyRow(week.value, info, userUid)
  }

  function openDiary(): void {
    navigateTo(RouteName.PeerRetrospectScreen, {
      selectedDate,
      startDate,
      finishDate,
      dailyRetrospects: week.value?.dailyRetrospects,
    })
  }

  function renderEntry({ item: entry, index }: { item: string; index: number }) {
    if (isGroupMarker(entry)) return <Gap entries={entries} index={index} />
    const info = table.dataById[entry]
    const isGroup = info.variant === HomeTableItemVariant.GroupOwner
    return (
      <HomeTableRow
        readonly
        info={info}
        seq={numbers[entry]}
        isFirst={getIsFirst(index, entries)}
        isLast={getIsLast(index, entries)}
        shouldHighlightBorder={isRoutineTab && !hasGroups}
        // Groups cannot be folded here.
        visibleNumberCell={!isGroup}
        occasionDisabled={isGroup}
        titleDisabled={isGroup}
        recordCellDisabled={isGroup}
        onPressHomeTableRow={pressRow}
        onPressSuccess={onPressRecordCell}
      />
    )
  }

  return (
    <Animated.FlatList
      {...list}
      data={entries}
      keyExtractor={(entry, index) => (isGroupMarker(entry) ? `${entry} ${index}` : entry)}
      renderItem={renderEntry}
      ListHeaderComponent={
        <View style={{ paddingTop: top }}>
          <HomeTableFilterList
            timeFilter={timeFilter}
            onPressTimeFilter={handlePressTimeFilter}
            onPressRetrospect={openDiary}
            isDiaryLoading={!week.value}
          />
        </View>
      }
      ListEmptyComponent={
        <View>
          <Loaded data={week}>{() => <Empty text={t('PEER_HOME_SCREEN_EMPTY_DAY')} />}</Loaded>
        </View>
      }
      bounces={false}
      scrollEventThrottle={16}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={[styles.contents, { minHeight }]}
    />
  )
}

const styles = StyleSheet.create({ contents: { paddingBottom: 104 } })
