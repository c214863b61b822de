import { useState } from 'react'
import type { PullToRefreshProps } from './pull-to-refresh-props'

/** Only a pull shows the spinner, not automatic refreshes, as on return to the screen. */
export function usePull({ refreshing, onRefresh }: PullToRefreshProps) {
  const [wasPulled, setWasPulled] = useState(false)
  if (wasPulled && !refreshing) setWasPulled(false)
  return {
    refreshing: wasPulled && refreshing,
    onRefresh() {
      setWasPulled(true)
      onRefresh()
    },
  }
}
