import { FlashList, type FlashListRef } from '@shopify/flash-list'
import { type ReactElement, useEffect, useRef } from 'react'
import { RefreshControl, StyleSheet, View } from 'react-native'
import { GROUP_END, GROUP_START, isGroupMarker } from '#/domain/home-table'
import type { HomeTableItemInfo, HomeTimeFilter } from '#/domain/home-table-item'
import { holdFocus } from '#/platform/dialog-focus'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { gray5 } from '#/ui/colors'
import { EmptyPanel } from './empty-panel'
import { HomeTableFilterList } from './filter-bar'
import { confirmFinishRest } from './finish-rest-confirm-modal'
import { ItemOptionToggle, type RecordOptionHandlers } from './item-option-toggle'
import type { HomeTablePanelProps } from './panel-props'
import { useMemoRowInView } from './use-memo-row-in-view'
import { closeRecordOptions, type useRecordOptions } from './use-record-options'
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

interface OptionsProps {
  info: HomeTableItemInfo
  top: number
  handlers: RecordOptionHandlers
}

/** Lies in the list's header, and so moves with the rows. */
function Options({ info, top, handlers }: OptionsProps) {
  const dispatch = useAppDispatch()
  const bar = useRef<View>(null)
  useEffect(() => holdFocus(bar.current, () => closeRecordOptions(dispatch)), [dispatch])
  return (
    <View ref={bar} tabIndex={-1} style={[styles.options, { top }]}>
      <ItemOptionToggle info={info} {...handlers} />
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
  const list = useRef<FlashListRef<string>>(null)
  const isWriting = useMemoRowInView(list, shown)
  const selected = useAppSelector(({ home: { selectedInfo, homeTableData } }) =>
    selectedInfo && shown.includes(selectedInfo.id)
      ? homeTableData.dataById[selectedInfo.id]
      : undefined,
  )
  return (
    <View style={styles.frame}>
      <HomeTableFilterList timeFilter={timeFilter} onPressTimeFilter={onPressTimeFilter} />
      <FlashList
        ref={list}
        data={shown}
        keyExtractor={(entry, index) => nameEntry(entry, index, shown)}
        renderItem={({ item, index }) => renderEntry(item, index)}
        ListHeaderComponent={
          <>
            <View ref={optionPlace.listTop} collapsable={false} style={styles.listTop}>
              {selected && (
                <Options
                  key={selected.id}
                  info={selected}
                  top={optionPlace.top}
                  handlers={optionHandlers}
                />
              )}
            </View>
            <UserRestBanner
              isLoading={isLoading}
              onPressFinishUserRestButton={() => confirmFinishRest(onFinishUserRest)}
            />
          </>
        }
        ListHeaderComponentStyle={styles.header}
        ListEmptyComponent={<EmptyPanel isLoading={isLoading} />}
        ListFooterComponent={<View style={isWriting ? styles.writingFooter : styles.footer} />}
        refreshControl={<RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
        getItemType={entry => (isGroupMarker(entry) ? 'gap' : 'row')}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  frame: { flex: 1, backgroundColor: gray5 },
  header: { zIndex: 1 },
  listTop: { zIndex: 1 },
  options: { position: 'absolute', right: 60, outlineWidth: 0 },
  // Room for the buttons that float over the screen.
  footer: { height: 240 },
  writingFooter: { height: 480 },
})
