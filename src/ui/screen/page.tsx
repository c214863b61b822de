import { useHeaderHeight } from '@react-navigation/elements'
import type { ReactNode, Ref } from 'react'
import {
  KeyboardAvoidingView,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native'
import { white } from '#/ui/colors'
import { PullToRefresh } from './pull-to-refresh'
import type { Load } from './use-load'

interface PageProps {
  children: ReactNode
  /** Stays visible below the scrolling content. */
  footer?: ReactNode
  /** Adds pull to refresh. Takes the result of `useLoad`, or these two fields. */
  pull?: Pick<Load<unknown>, 'refresh' | 'isRefreshing'>
  /** For components that scroll the page, such as a `SortableList`. */
  scrollRef?: Ref<ScrollView>
  /** For pages without focusable content: the page takes the focus, so that keys can scroll it. */
  isOnlyRead?: boolean
  color?: string
  style?: StyleProp<ViewStyle>
}

/** A scrolling screen below the header. It ends above the keyboard. */
export const Page = ({
  children,
  footer,
  pull,
  scrollRef,
  isOnlyRead,
  color = white,
  style,
}: PageProps) => (
  <KeyboardAvoidingView
    behavior="padding"
    keyboardVerticalOffset={useHeaderHeight()}
    style={[styles.page, { backgroundColor: color }]}
  >
    <ScrollView
      ref={scrollRef}
      tabIndex={isOnlyRead ? 0 : undefined}
      refreshControl={
        pull && <PullToRefresh refreshing={pull.isRefreshing} onRefresh={pull.refresh} />
      }
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[styles.contents, style]}
    >
      {children}
    </ScrollView>
    {footer}
  </KeyboardAvoidingView>
)

const styles = StyleSheet.create({
  page: { flex: 1 },
  contents: {
    // Centres a spinner, an error or an empty state.
    flexGrow: 1,
    width: '100%',
    maxWidth: 600,
    alignSelf: 'center',
    paddingVertical: 24,
    paddingHorizontal: 20,
  },
})
