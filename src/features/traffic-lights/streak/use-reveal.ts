import { useAtomValue } from 'jotai'
import { useEffect, useState } from 'react'
import { reduceMotionEnabledAtom } from '#/ui/reduced-motion'
import type { MarkPhase } from './week-row'

/** When each day's mark starts, in milliseconds after the screen has opened. */
const STARTS = [400, 600, 900, 1_200, 1_500, 1_800, 2_100]
const PLAY_TIME = 900

/** Plays the week's marks one after the other. */
export function useReveal(): (dayIndex: number) => MarkPhase {
  const isMotionReduced = useAtomValue(reduceMotionEnabledAtom)
  const [started, setStarted] = useState(0)
  const [ended, setEnded] = useState(0)
  useEffect(() => {
    const timers = STARTS.flatMap((start, index) => [
      setTimeout(() => setStarted(index + 1), start),
      setTimeout(() => setEnded(index + 1), start + PLAY_TIME),
    ])
    return () => timers.forEach(clearTimeout)
  }, [])

  return dayIndex => {
    if (isMotionReduced || dayIndex < ended) return 'still'
    return dayIndex < started ? 'playing' : 'hidden'
  }
}
