import { RefreshControl } from 'react-native'
import { gray50 } from '#/ui/colors'
import type { PullToRefreshProps } from './pull-to-refresh-props'

export const PullToRefresh = (props: PullToRefreshProps) => (
  <RefreshControl tintColor={gray50} {...props} />
)
