import { lazy, Suspense } from 'react'
import { View } from 'react-native'
import type { VideoProps } from './video-player'

const Blank = ({ style }: VideoProps) => <View style={style} />

/** The player is large and comes in a file of its own; without a network its room stays empty. */
const Player = lazy(() => import('./video-player').catch(() => ({ default: Blank })))

/** A silent moving picture. */
export const Video = (props: VideoProps) => (
  <Suspense fallback={<Blank {...props} />}>
    <Player {...props} />
  </Suspense>
)
