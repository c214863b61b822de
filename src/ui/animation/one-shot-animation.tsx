import { useImperativeHandle, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { isMotionReduced } from '#/ui/reduced-motion'
import type { AnimationPlayer, AnimationProps } from './animation-player'
import { Animation } from './index'

/** Plays once per `play` call. Renders nothing otherwise, since every row on Home has one. */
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
  // The wrapper can let touches through, which native players cannot.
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
