import { useEffect } from 'react'
import { startLiveData } from '#/store/live-data'
import { store } from '#/store/store'

/** The listeners run while the app is shown. */
export function useLiveData(): void {
  useEffect(() => startLiveData(store), [])
}
