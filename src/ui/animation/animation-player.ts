import type { AnimationObject } from 'lottie-react-native'
import type { Ref } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

export interface AnimationPlayer {
  /** Plays from the given frame, or from the first. */
  play(fromFrame?: number): void
}

export interface AnimationProps {
  source: AnimationObject
  autoPlay?: boolean
  /** Where less motion is wanted, it plays once all the same. */
  loop?: boolean
  speed?: number
  /** How the drawing meets a box of other proportions. */
  fit?: 'contain' | 'cover'
  onFinish?(): void
  style?: StyleProp<ViewStyle>
  ref?: Ref<AnimationPlayer>
}
