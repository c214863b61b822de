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
  /** Stays in view below what scrolls. */
  footer?: ReactNode
  /** Offers pull to refresh: what `useLoad` returns, or the same two of one's own. */
  pull?: Pick<Load<unknown>, 'refresh' | 'isRefreshing'>
  /** For what scrolls the page, such as a `SortableList` in it. */
  scrollRef?: Ref<ScrollView>
  /** Nothing in it takes the focus, so the page does: the keyboard can scroll it then. */
  isOnlyRead?: boolean
  color?: string
  style?: StyleProp<ViewStyle>
}

/** A screen below the header that scrolls and ends where the keyboard begins. */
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
    // A spinner, a failure or an empty state stands in the middle of the screen.
    flexGrow: 1,
    width: '100%',
    maxWidth: 600,
    alignSelf: 'center',
    paddingVertical: 24,
    paddingHorizontal: 20,
  },
})
