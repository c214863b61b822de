import { useImperativeHandle, useState } from 'react'
import { isMotionReduced } from '#/ui/reduced-motion'
import type { AnimationPlayer, AnimationProps } from './animation-player'
import { Animation } from './index'

/**
 * An animation that plays once when asked and costs nothing before and after: every row of the home
 * table carries one.
 */
export function OneShotAnimation({
  ref,
  ...rest
}: Omit<AnimationProps, 'autoPlay' | 'loop' | 'onFinish'>) {
  const [run, setRun] = useState<number>()
  useImperativeHandle(
    ref,
    (): AnimationPlayer => ({
      play() {
        if (!isMotionReduced()) setRun(Date.now())
      },
    }),
    [],
  )
  if (run === undefined) return null
  return <Animation key={run} {...rest} autoPlay onFinish={() => setRun(undefined)} />
}
