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

/** The kit's `Page` is for screens below a header; a panel lies below the tabs. */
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

const styles = StyleSheet.create({
  contents: { flexGrow: 1, width: '100%', maxWidth: 600, alignSelf: 'center', paddingBottom: 24 },
})
