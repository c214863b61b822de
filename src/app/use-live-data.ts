import { useEffect } from 'react'
import { onNetworkChange } from '#/platform/network'
import { startLiveData } from '#/store/live-data'
import { refreshingHomeData } from '#/store/slices/home'
import { store } from '#/store/store'

export function useLiveData(): void {
  useEffect(() => startLiveData(store), [])
  // Another device may have changed the week while this one was offline.
  useEffect(() => onNetworkChange(isOnline => isOnline && store.dispatch(refreshingHomeData())), [])
}
