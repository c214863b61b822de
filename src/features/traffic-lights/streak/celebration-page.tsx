/*
 * Provides the frame of a celebration screen: the caller's content in the middle and a green
 * button in the page's footer. It keeps no state and leaves the button's text and action to the
 * caller.
 */
import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { GREEN_BUTTON } from '#/features/traffic-lights/reward-modal'
import { SubmitButton } from '#/ui/buttons'
import { Page } from '#/ui/screen/page'
import { Title16Bold } from '#/ui/text-presets'

interface CelebrationPageProps {
  buttonLabel: string
  onPressButton(): void
  children: ReactNode
}

/** A screen without a header, with centred content and one button at the bottom. */
export function CelebrationPage({ buttonLabel, onPressButton, children }: CelebrationPageProps) {
  // Without a header, the page itself must keep clear of the status bar and the home indicator.
  // Insets of 47 and 34, for example, give 55 points of padding above and a margin of 54 below the
  // button.
  const { top, bottom } = useSafeAreaInsets()
  return (
    <Page
      style={[styles.page, { paddingTop: top + 8 }]}
      footer={
        <SubmitButton
          background={GREEN_BUTTON.background}
          onPress={onPressButton}
          style={[styles.button, { marginBottom: bottom + 20 }]}
        >
          <Title16Bold color={GREEN_BUTTON.color} textAlign="center">
            {buttonLabel}
          </Title16Bold>
        </SubmitButton>
      }
    >
      {children}
    </Page>
  )
}

/**
 * The values that depend on the device's insets are added during rendering, since a style sheet is
 * created once.
 */
const styles = StyleSheet.create({
  page: { alignItems: 'center', justifyContent: 'center' },
  button: { marginHorizontal: 20 },
})
