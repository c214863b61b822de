import { RefreshControl } from 'react-native'
import { gray50 } from '#/ui/colors'
import type { PullToRefreshProps } from './pull-to-refresh-props'
import { usePull } from './use-pull'

export const PullToRefresh = (props: PullToRefreshProps) => (
  <RefreshControl tintColor={gray50} {...props} {...usePull(props)} />
)
