import { useEffect } from 'react'
import {
  startDailyRetrospects,
  startGoals,
  startOrderTemplate,
  startTodoOrderTemplate,
} from '#/store/live-data'
import { store } from '#/store/store'

/** Keeps the store in step with the signed-in person's documents while the app is shown. */
export function useLiveData(): void {
  useEffect(() => {
    const followers = [
      startOrderTemplate,
      startTodoOrderTemplate,
      startDailyRetrospects,
      startGoals,
    ]
    const stops = followers.map(start => start(store))
    return () => {
      for (const stop of stops) stop()
    }
  }, [])
}
