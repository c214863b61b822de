import { useEffect, useState } from 'react'
import { type GroupRun, getRemaining, untilNextTick } from '#/domain/routines/group-run'
import { onAppForeground } from '#/platform/app-state'

/** The seconds on the clock. Renders its caller at each of them, and when the app comes back. */
export function useRemaining(run: GroupRun): number {
  const [now, setNow] = useState(Date.now)
  useEffect(() => {
    if (run.pausedAt !== null) return
    let timer: ReturnType<typeof setTimeout>
    const waitForTick = () => {
      timer = setTimeout(tick, untilNextTick(run, Date.now()))
    }
    function tick() {
      clearTimeout(timer)
      setNow(Date.now())
      waitForTick()
    }
    waitForTick()
    const stopListening = onAppForeground(tick)
    return () => {
      clearTimeout(timer)
      stopListening()
    }
  }, [run])
  return getRemaining(run, now)
}
