import type { ReactNode } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

export interface PullToRefreshProps {
  refreshing: boolean
  onRefresh(): void
  /** The scroll view fills in these two: itself, and its own style. */
  children?: ReactNode
  style?: StyleProp<ViewStyle>
}
