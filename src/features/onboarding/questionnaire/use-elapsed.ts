import { useEffect, useState } from 'react'

/** Milliseconds since mounting, updated on every frame until `duration` is reached. */
export function useElapsed(duration: number): number {
  const [elapsed, setElapsed] = useState(0)
  useEffect(() => {
    const start = performance.now()
    let frame = 0
    const tick = () => {
      const now = Math.min(duration, performance.now() - start)
      setElapsed(now)
      if (now < duration) frame = requestAnimationFrame(tick)
    }
    tick()
    return () => cancelAnimationFrame(frame)
  }, [duration])
  return elapsed
}
