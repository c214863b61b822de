/*
 * Plays an animation in the browser with lottie-web, which draws an SVG into the `View` held in
 * `box`. The effect creates the player once its chunk has arrived, and destroys it when a playback
 * prop changes or the component unmounts. `play` can be called before the player exists; it then
 * leaves its frame in `wantedFrame`, and the effect starts from there after creation.
 */
import type { AnimationItem } from 'lottie-web'
import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react'
import { View } from 'react-native'
import { reportError } from '#/platform/diagnostics'
import { isMotionReduced } from '#/ui/reduced-motion'
import type { AnimationProps } from './animation-player'

export type { AnimationPlayer } from './animation-player'

/** The player is a separate chunk, loaded with the first animation. */
const loadPlayer = () => import('lottie-web/build/player/lottie_light')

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
  const box = useRef<View>(null)
  const player = useRef<AnimationItem>(null)
  /** The frame that was requested while the player was still loading. */
  const wantedFrame = useRef<number>(null)
  // An effect event calls the latest `onFinish` without being a dependency, so a new callback does
  // not rebuild the player.
  const finish = useEffectEvent(() => onFinish?.())

  useImperativeHandle(ref, () => ({
    play(fromFrame = 0) {
      // With `true` the number is a frame; otherwise lottie-web would read it as milliseconds.
      if (player.current) player.current.goToAndPlay(fromFrame, true)
      else wantedFrame.current = fromFrame
    },
  }))

  useEffect(() => {
    let isGone = false
    loadPlayer()
      .then(({ default: lottie }) => {
        // The cleanup may have run while the chunk was loading. A player created after that would
        // never be destroyed.
        if (isGone) return
        const item = lottie.loadAnimation({
          container: box.current as unknown as Element,
          renderer: 'svg',
          // The player modifies the data that it gets.
          animationData: structuredClone(source),
          autoplay: autoPlay,
          loop: loop && !isMotionReduced(),
          rendererSettings: {
            preserveAspectRatio: fit === 'cover' ? 'xMidYMid slice' : 'xMidYMid meet',
          },
        })
        item.setSpeed(speed)
        item.addEventListener('complete', finish)
        player.current = item
        // Compared with null, because frame 0 is a valid request.
        if (wantedFrame.current !== null) item.goToAndPlay(wantedFrame.current, true)
      })
      .catch(error => reportError(error, 'Animation'))
    return () => {
      isGone = true
      player.current?.destroy()
      player.current = null
    }
  }, [source, autoPlay, loop, speed, fit])

  return <View ref={box} aria-hidden style={[{ overflow: 'hidden' }, style]} />
}
