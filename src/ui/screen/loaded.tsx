import type { ReactNode } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { t } from '#/localization/translation'
import { gray50, gray60, gray80 } from '#/ui/colors'
import { PelkoDefaultIcon, PelkoWarnIcon } from '#/ui/icons'
import { Paragraph2 } from '#/ui/typography'
import { MascotPage } from './mascot-page'
import type { Load } from './use-load'

export const Loading = () => (
  <View aria-busy style={styles.loading}>
    <ActivityIndicator aria-label={t('COMMON_LOADING')} color={gray50} />
  </View>
)

export const LoadingFailed = ({ onRetry }: { onRetry(): void }) => (
  <MascotPage
    mascot={<PelkoWarnIcon width={80} height={80} />}
    button={{ label: t('FIREBASE_HEALTH_CHECK_ERROR_BUTTON'), onPress: onRetry }}
  >
    <Paragraph2 color={gray80} textAlign="center">
      {t('ASSETS_COMMON_USE_INTERNET_DISCONNECTED_TOAST_TEXT')}
    </Paragraph2>
  </MascotPage>
)

export const Empty = ({ text }: { text: string }) => (
  <MascotPage mascot={<PelkoDefaultIcon width={80} height={80} />}>
    <Paragraph2 color={gray60} textAlign="center">
      {text}
    </Paragraph2>
  </MascotPage>
)

interface LoadedProps<Value> {
  data: Load<Value>
  /** Replaces the spinner while loading. */
  placeholder?: ReactNode
  /** Shown if the value is an empty list. */
  empty?: string
  children(value: Value): ReactNode
}

/** Renders the state of `useLoad`: a spinner, an error with a retry button, or the value. */
export function Loaded<Value>({ data, placeholder, empty, children }: LoadedProps<Value>) {
  if (data.status === 'loading') return placeholder ?? <Loading />
  if (data.status === 'failed') return <LoadingFailed onRetry={data.refresh} />
  if (empty && Array.isArray(data.value) && data.value.length === 0) return <Empty text={empty} />
  return children(data.value as Value)
}

const styles = StyleSheet.create({
  loading: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 48,
    // In browsers, a swipe never ends if the element where it began is removed.
    pointerEvents: 'none',
  },
})
