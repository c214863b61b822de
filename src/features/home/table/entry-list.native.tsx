import { FlashList } from '@shopify/flash-list'
import { StyleSheet, View } from 'react-native'
import { isGroupMarker } from '#/domain/home-table/home-table'
import { PullToRefresh } from '#/ui/screen/pull-to-refresh'
import type { EntryListProps } from './entry-list-props'
import { nameEntry } from './name-entry'

/** A virtualised list of the table's rows. */
export function EntryList({
  entries,
  renderEntry,
  header,
  empty,
  footerHeight,
  refreshing,
  onRefresh,
}: EntryListProps) {
  return (
    <FlashList
      keyboardShouldPersistTaps="handled"
      data={entries}
      keyExtractor={(entry, index) => nameEntry(entry, index, entries)}
      renderItem={({ item, index }) => renderEntry(item, index)}
      ListHeaderComponent={header}
      ListHeaderComponentStyle={styles.header}
      ListEmptyComponent={empty}
      ListFooterComponent={<View style={{ height: footerHeight }} />}
      refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={onRefresh} />}
      getItemType={entry => (isGroupMarker(entry) ? 'gap' : 'row')}
    />
  )
}

const styles = StyleSheet.create({ header: { zIndex: 1 } })
