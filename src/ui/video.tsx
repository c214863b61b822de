import { lazy, Suspense } from 'react'
import { View } from 'react-native'
import { untilLoaded } from '#/services/until-loaded'
import type { VideoProps } from './video-player'

const Blank = ({ style }: VideoProps) => <View style={style} />

/** The player is large and comes in a file of its own; until then its room stays empty. */
const Player = lazy(() => untilLoaded(() => import('./video-player')))

/** A silent moving picture. */
export const Video = (props: VideoProps) => (
  <Suspense fallback={<Blank {...props} />}>
    <Player {...props} />
  </Suspense>
)
