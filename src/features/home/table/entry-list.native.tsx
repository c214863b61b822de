import { FlashList, type FlashListRef } from '@shopify/flash-list'
import { useImperativeHandle, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import { isGroupMarker } from '#/domain/home-table/home-table'
import { PullToRefresh } from '#/ui/screen/pull-to-refresh'
import type { EntryListProps } from './entry-list-props'
import { nameEntry } from './name-entry'

/** A virtualised list of the table's rows. */
export function EntryList({
  ref,
  entries,
  renderEntry,
  header,
  empty,
  footerHeight,
  refreshing,
  onRefresh,
}: EntryListProps) {
  const list = useRef<FlashListRef<string>>(null)
  const formerOffset = useRef<number>(undefined)
  useImperativeHandle(ref, () => ({
    bringUp(index, share) {
      const row = list.current?.getLayout(index)
      if (!list.current || !row) return
      const bottom = list.current.getFirstItemOffset() + row.y + row.height
      const offset = bottom - list.current.getWindowSize().height * share
      const current = list.current.getAbsoluteLastScrollOffset()
      if (offset <= current) return
      formerOffset.current ??= current
      list.current.scrollToOffset({ offset, animated: true })
    },
    bringBack() {
      if (formerOffset.current !== undefined)
        list.current?.scrollToOffset({ offset: formerOffset.current, animated: false })
      formerOffset.current = undefined
    },
  }))
  return (
    <FlashList
      ref={list}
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
