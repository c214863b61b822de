import { useEffect } from 'react'
import { onAppForeground } from '#/platform/app-state'
import { useAppStore } from '#/store/hooks'
import { turnDay } from '#/store/turn-day'

/** Starts the new day at midnight or when the app returns to the foreground. */
export function useDay(): void {
  const store = useAppStore()
  useEffect(() => {
    let leftAt = Date.now()
    const look = () => turnDay(store)
    look()
    // One timer until midnight would be late, because timers stop while a computer sleeps.
    const timer = setInterval(look, 1_000)
    const stopListening = onAppForeground(inFront => {
      if (inFront) turnDay(store, Date.now() - leftAt)
      else leftAt = Date.now()
    })
    return () => {
      clearInterval(timer)
      stopListening()
    }
  }, [store])
}
