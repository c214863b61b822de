/*
 * Catches errors thrown while the components below it render, and shows a plain error page in
 * their place. React first switches the state, which brings up `ErrorScreen`, and then calls
 * `componentDidCatch`, which reports the error, uncovers the screen and looks for an update.
 * Errors in event handlers or promises do not arrive here.
 */
import { Component, type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { links } from '#/assets/links'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { reportError } from '#/platform/diagnostics'
import { hideLaunchSplash } from '#/platform/launch-splash'
import { restartAtHome, syncUpdate } from '#/platform/updates'
import { ActiveButton } from '#/ui/buttons'
import { white } from '#/ui/colors'
import { PelkoWarnIcon } from '#/ui/icons'
import { RichText } from '#/ui/rich-text'
import { linkTo } from '#/ui/text-link'
import { Headline3, Headline4, Paragraph2, Text } from '#/ui/typography'

const supportLink = (words: ReactNode) => (
  <Text {...linkTo(links.KAKAO_TALK_CHANNEL)} style={styles.link}>
    {words}
  </Text>
)

/**
 * Must depend on as little as possible: an error thrown in here is not caught by this boundary but
 * passes on to the next one above, if there is one.
 */
const ErrorScreen = () => (
  <View style={styles.page}>
    <PelkoWarnIcon width={80} height={80} />
    <Headline3 style={styles.headline}>{t('ASSETS_COMMON_ERROR_BOUNDARY_HEADLINE_1')}</Headline3>
    <Paragraph2 textAlign="center">
      <RichText text={t('ASSETS_COMMON_ERROR_BOUNDARY_PARAGRAPH_1')} tags={{ link: supportLink }} />
    </Paragraph2>
    <ActiveButton active style={styles.button} onPress={restartAtHome}>
      <Headline4>{t('ASSETS_COMMON_ERROR_BOUNDARY_BUTTON_LABEL')}</Headline4>
    </ActiveButton>
  </View>
)

/** Replaces the whole app after a rendering error, and offers a restart. */
export class ErrorBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false }

  /**
   * Runs during rendering, so it may only return the new state; side effects belong in
   * `componentDidCatch`. Nothing sets `hasFailed` back to false, so the way out is the restart
   * button.
   */
  static getDerivedStateFromError = () => ({ hasFailed: true })

  /**
   * Reporting comes first, so the error is recorded whatever becomes of the two steps after it.
   * Neither is awaited, and a failed update check is dropped silently.
   */
  override componentDidCatch(error: unknown): void {
    reportError(error, 'ErrorBoundary')
    // If the first render fails, nothing else hides the splash screen.
    inBackground(hideLaunchSplash(), 'hideLaunchSplash')
    // A release that fails at its start never reaches `useCodePush`.
    syncUpdate(() => {}).catch(() => {})
  }

  override render(): ReactNode {
    return this.state.hasFailed ? <ErrorScreen /> : this.props.children
  }
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    backgroundColor: white,
  },
  link: { textDecorationLine: 'underline' },
  headline: { marginVertical: 10 },
  button: { marginVertical: 30 },
})
