import { useImperativeHandle, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { isMotionReduced } from '#/ui/reduced-motion'
import type { AnimationPlayer, AnimationProps } from './animation-player'
import { Animation } from './index'

/**
 * An animation that plays once when asked and costs nothing before and after: every row of the home
 * table carries one.
 */
export function OneShotAnimation({
  ref,
  style,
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
  // On a phone the player itself cannot be told to let touches through.
  return (
    <View style={style}>
      <Animation
        key={run}
        {...rest}
        autoPlay
        onFinish={() => setRun(undefined)}
        style={StyleSheet.absoluteFill}
      />
    </View>
  )
}
