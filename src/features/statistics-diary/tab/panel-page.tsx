/*
 * Wraps a panel's content in a vertical scroll view with pull to refresh, and leaves the loading
 * itself to the caller.
 */
import type { ReactNode } from 'react'
import { ScrollView, StyleSheet } from 'react-native'
import { gray5 } from '#/ui/colors'
import { PullToRefresh } from '#/ui/screen/pull-to-refresh'

interface PanelPageProps {
  isRefreshing: boolean
  onRefresh(): void
  color?: string
  children: ReactNode
}

/** Like `Page`, but for a panel below tabs instead of a screen below a header. */
export const PanelPage = ({ isRefreshing, onRefresh, color = gray5, children }: PanelPageProps) => (
  <ScrollView
    showsVerticalScrollIndicator={false}
    refreshControl={<PullToRefresh refreshing={isRefreshing} onRefresh={onRefresh} />}
    style={{ backgroundColor: color }}
    contentContainerStyle={styles.contents}
  >
    {children}
  </ScrollView>
)

/**
 * Growing to the full height lets a short child, such as the empty view, center itself. On wide
 * windows the column stops at 600 and is centered.
 */
const styles = StyleSheet.create({
  contents: { flexGrow: 1, width: '100%', maxWidth: 600, alignSelf: 'center', paddingBottom: 24 },
})
