import type { ReactElement } from 'react'
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native'
import { GROUP_END, GROUP_START } from '#/domain/home-table'
import type { HomeTimeFilter } from '#/domain/home-table-item'
import { useAppSelector } from '#/store/hooks'
import { gray5 } from '#/ui/colors'
import { EmptyPanel } from './empty-panel'
import { HomeTableFilterList } from './filter-bar'
import { confirmFinishRest } from './finish-rest-confirm-modal'
import { ItemOptionToggle, type RecordOptionHandlers } from './item-option-toggle'
import type { HomeTablePanelProps } from './panel-props'
import type { useRecordOptions } from './use-record-options'
import { UserRestBanner } from './user-rest-banner'

interface HomeTableFrameProps extends Omit<HomeTablePanelProps, 'openRowMenu'> {
  /** Row ids, and the markers of groups, in the order drawn. */
  entries: readonly string[]
  renderEntry(entry: string, index: number): ReactElement | null
  timeFilter: HomeTimeFilter
  onPressTimeFilter(time: HomeTimeFilter): void
  optionPlace: ReturnType<typeof useRecordOptions>['place']
  optionHandlers: RecordOptionHandlers
}

/** Markers have no name of their own, so they take that of the row beside them. */
function nameEntry(entry: string, index: number, entries: readonly string[]): string {
  if (entry === GROUP_START) return `${entry} ${entries[index + 1]}`
  if (entry === GROUP_END) return `${entry} ${entries[index - 1]}`
  return entry
}

/** The floating options lie in the list's header, and so move with the rows. */
function Options({
  entries,
  optionPlace,
  optionHandlers,
}: Pick<HomeTableFrameProps, 'entries' | 'optionPlace' | 'optionHandlers'>) {
  const info = useAppSelector(({ home }) => {
    const id = home.selectedInfo?.id
    return id !== undefined && entries.includes(id) ? home.homeTableData.dataById[id] : undefined
  })
  return (
    <View ref={optionPlace.listTop} collapsable={false} style={styles.listTop}>
      {info && (
        <View style={[styles.options, { top: optionPlace.top }]}>
          <ItemOptionToggle info={info} {...optionHandlers} />
        </View>
      )}
    </View>
  )
}

/** What the tables of both tabs have in common: the filter, the banner, the list and its options. */
export function HomeTableFrame({
  entries,
  renderEntry,
  timeFilter,
  onPressTimeFilter,
  optionPlace,
  optionHandlers,
  onRefresh,
  refreshing,
  onFinishUserRest,
}: HomeTableFrameProps) {
  const isLoading = useAppSelector(({ home }) => home.isLoadingHomeTablePanel)
  const shown = isLoading ? [] : entries
  return (
    <View style={styles.frame}>
      <HomeTableFilterList timeFilter={timeFilter} onPressTimeFilter={onPressTimeFilter} />
      <FlatList
        data={shown}
        keyExtractor={(entry, index) => nameEntry(entry, index, shown)}
        renderItem={({ item, index }) => renderEntry(item, index)}
        ListHeaderComponent={
          <>
            <Options entries={shown} optionPlace={optionPlace} optionHandlers={optionHandlers} />
            <UserRestBanner
              isLoading={isLoading}
              onPressFinishUserRestButton={() => confirmFinishRest(onFinishUserRest)}
            />
          </>
        }
        ListHeaderComponentStyle={styles.header}
        ListEmptyComponent={<EmptyPanel isLoading={isLoading} />}
        ListFooterComponent={<View style={styles.footer} />}
        refreshControl={<RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
        initialNumToRender={14}
        maxToRenderPerBatch={4}
        updateCellsBatchingPeriod={16}
        windowSize={3}
        removeClippedSubviews={false}
        style={styles.list}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  frame: { flex: 1, backgroundColor: gray5 },
  list: { flex: 1 },
  header: { zIndex: 1 },
  listTop: { zIndex: 1 },
  options: { position: 'absolute', right: 60 },
  // Room for the buttons that float over the screen.
  footer: { height: 240 },
})
