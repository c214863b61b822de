import { FlashList } from '@shopify/flash-list'
import { type ReactElement, useEffect, useEffectEvent } from 'react'
import {
  ActivityIndicator,
  Platform,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { t } from '#/localization/translation'
import { OutlineButton } from '#/ui/buttons'
import { gray20, gray50, gray60, gray80 } from '#/ui/colors'
import { Headline5, Paragraph2 } from '#/ui/typography'
import { Empty, Loading, LoadingFailed } from './loaded'
import { PullToRefresh } from './pull-to-refresh'
import type { Load } from './use-load'
import type { Pages } from './use-pages'

interface PagedListProps<Item> {
  /** From `usePages`, or from `useLoad` for a list without pages. */
  data: Pages<Item> | Load<readonly Item[]>
  /** Pages can overlap, so each key is shown only once. */
  keyOf(item: Item): string
  /** Rows are recycled, so state inside them must be keyed by item. */
  renderItem(item: Item, index: number): ReactElement | null
  /** A text for the kit's empty state, or an element that replaces it. */
  empty?: string | ReactElement
  /** Replaces the spinner while the first page loads. */
  placeholder?: ReactElement
  /** Scrolls with the rows. Shown in every state. */
  header?: ReactElement | null
  /** Shown after the last row of the last page. */
  end?: ReactElement
  /** Style of the content container. Without padding, rows span the full width. */
  style?: StyleProp<ViewStyle>
}

const NextPageFailed = ({ onRetry }: { onRetry(): void }) => (
  <View style={styles.footer}>
    <Paragraph2 role="alert" color={gray60} textAlign="center">
      {t('ASSETS_COMMON_USE_INTERNET_DISCONNECTED_TOAST_TEXT')}
    </Paragraph2>
    <OutlineButton borderColor={gray20} padding="10px 24px" onPress={onRetry}>
      <Headline5 color={gray80}>{t('FIREBASE_HEALTH_CHECK_ERROR_BUTTON')}</Headline5>
    </OutlineButton>
  </View>
)

/** A long list that fills its parent, with pull to refresh and all loading states. */
export function PagedList<Item>({
  data,
  keyOf,
  renderItem,
  empty,
  placeholder = <Loading />,
  header,
  end,
  style,
}: PagedListProps<Item>) {
  const { bottom } = useSafeAreaInsets()
  const items = [...new Map(data.value?.map(item => [keyOf(item), item])).values()]
  const { next, loadNext } = 'next' in data ? data : { next: 'none', loadNext() {} }

  // An empty list never reports its end, and a page can be empty after filtering.
  const needsRows = items.length === 0 && next === 'available'
  const loadRows = useEffectEvent(loadNext)
  useEffect(() => {
    if (needsRows) loadRows()
  }, [needsRows])

  function renderWithoutRows() {
    if (data.status === 'failed') return <LoadingFailed onRetry={data.refresh} />
    if (next === 'failed') return <LoadingFailed onRetry={loadNext} />
    if (data.status === 'loading' || next !== 'none') return placeholder
    return typeof empty === 'string' ? <Empty text={empty} /> : empty
  }

  function renderFooter() {
    if (next === 'none') return end
    if (next === 'failed') return <NextPageFailed onRetry={loadNext} />
    return (
      <ActivityIndicator aria-label={t('COMMON_LOADING')} color={gray50} style={styles.footer} />
    )
  }

  return (
    <FlashList
      data={items}
      keyExtractor={keyOf}
      renderItem={({ item, index }) => renderItem(item, index)}
      ListHeaderComponent={header}
      ListEmptyComponent={<View style={styles.withoutRows}>{renderWithoutRows()}</View>}
      ListFooterComponent={items.length > 0 ? renderFooter() : null}
      onEndReached={() => next === 'available' && loadNext()}
      onEndReachedThreshold={1}
      // New rows that a refresh adds at the top must be visible.
      maintainVisibleContentPosition={{ disabled: true }}
      refreshControl={<PullToRefresh refreshing={data.isRefreshing} onRefresh={data.refresh} />}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode={Platform.OS === 'web' ? 'none' : 'on-drag'}
      contentContainerStyle={[styles.contents, { paddingBottom: bottom }, style]}
    />
  )
}

const styles = StyleSheet.create({
  contents: { flexGrow: 1, width: '100%', maxWidth: 600, alignSelf: 'center' },
  withoutRows: { flexGrow: 1 },
  footer: { alignItems: 'center', gap: 12, padding: 24 },
})
