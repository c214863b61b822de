import type { ReactNode } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

export interface PullToRefreshProps {
  refreshing: boolean
  onRefresh(): void
  /** The scroll view passes itself as `children` and its own style as `style`. */
  children?: ReactNode
  style?: StyleProp<ViewStyle>
}
