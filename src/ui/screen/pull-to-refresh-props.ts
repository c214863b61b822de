import type { ReactNode } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

export interface PullToRefreshProps {
  refreshing: boolean
  onRefresh(): void
  /** Both are set by the scroll view: itself and its own style. */
  children?: ReactNode
  style?: StyleProp<ViewStyle>
}
