/*
 * Turns the clock of a run into a number that rerenders the caller, with a chain of timeouts that
 * each set the next one.
 */
import { useEffect, useState } from 'react'
import { type GroupRun, getRemaining, untilNextTick } from '#/domain/routines/group-run'
import { onAppForeground } from '#/platform/app-state'

/** The seconds left. Rerenders at each tick and when the app returns to the foreground. */
export function useRemaining(run: GroupRun): number {
  const [now, setNow] = useState(Date.now)
  useEffect(() => {
    if (run.pausedAt !== null) return
    let timer: ReturnType<typeof setTimeout>
    const waitForTick = () => {
      timer = setTimeout(tick, untilNextTick(run, Date.now()))
    }
    // A return to the foreground can call this while a timeout is pending. Clearing that timeout
    // first prevents a second chain of ticks.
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
