/*
 * Plays an animation through the native Lottie view and maps the shared props onto it. Callers do
 * not get the view itself through their ref, just a `play` method that forwards to it.
 */
import LottieView from 'lottie-react-native'
import { useImperativeHandle, useRef } from 'react'
import { isMotionReduced } from '#/ui/reduced-motion'
import type { AnimationProps } from './animation-player'

export type { AnimationPlayer } from './animation-player'

export function Animation({
  source,
  autoPlay = false,
  loop = false,
  speed = 1,
  fit = 'contain',
  onFinish,
  style,
  ref,
}: AnimationProps) {
  const view = useRef<LottieView>(null)
  useImperativeHandle(ref, () => ({
    // Without a frame, the run covers the source's whole range, from its first frame `ip` to its
    // end `op`.
    play: (fromFrame = source.ip) => view.current?.play(fromFrame, source.op),
  }))
  return (
    <LottieView
      ref={view}
      source={source}
      autoPlay={autoPlay}
      loop={loop && !isMotionReduced()}
      speed={speed}
      resizeMode={fit}
      onAnimationFinish={isCancelled => {
        // A run that was interrupted does not count as finished.
        if (!isCancelled) onFinish?.()
      }}
      style={style}
    />
  )
}
