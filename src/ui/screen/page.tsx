import { useHeaderHeight } from '@react-navigation/elements'
import type { ReactNode } from 'react'
import {
  KeyboardAvoidingView,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native'
import { white } from '#/ui/colors'

interface PageProps {
  children: ReactNode
  /** Stays in view below what scrolls. */
  footer?: ReactNode
  color?: string
  style?: StyleProp<ViewStyle>
}

/** A screen below the header that scrolls and ends where the keyboard begins. */
export const Page = ({ children, footer, color = white, style }: PageProps) => (
  <KeyboardAvoidingView
    behavior="padding"
    keyboardVerticalOffset={useHeaderHeight()}
    style={[styles.page, { backgroundColor: color }]}
  >
    <ScrollView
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
    width: '100%',
    maxWidth: 600,
    alignSelf: 'center',
    paddingVertical: 24,
    paddingHorizontal: 20,
  },
})
