/*
 * Declares the contract that both `Animation` components implement: the props describe the
 * playback, and the ref hands out `play` to start it by hand.
 */
import type { AnimationObject } from 'lottie-react-native'
import type { Ref } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

export interface AnimationPlayer {
  play(fromFrame?: number): void
}

export interface AnimationProps {
  source: AnimationObject
  autoPlay?: boolean
  /** With reduced motion, the animation plays only once. */
  loop?: boolean
  speed?: number
  fit?: 'contain' | 'cover'
  onFinish?(): void
  style?: StyleProp<ViewStyle>
  ref?: Ref<AnimationPlayer>
}
