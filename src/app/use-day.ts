import { useEffect } from 'react'
import { addDays, startOfDay } from '#/domain/dates'
import { onAppForeground } from '#/platform/app-state'
import { useAppStore } from '#/store/hooks'
import { turnDay } from '#/store/turn-day'

const MINUTE = 60_000

/** Starts the new day at midnight or when the app returns to the foreground. */
export function useDay(): void {
  const store = useAppStore()
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>
    let isInFront = true
    const look = () => {
      turnDay(store, isInFront)
      const untilMidnight = addDays(startOfDay(new Date()), 1).getTime() - Date.now()
      clearTimeout(timer)
      // Runs at least once a minute, because timers stop while a computer sleeps.
      timer = setTimeout(look, Math.min(MINUTE, untilMidnight))
    }
    look()
    const stopListening = onAppForeground(inFront => {
      look()
      isInFront = inFront
    })
    return () => {
      clearTimeout(timer)
      stopListening()
    }
  }, [store])
}
