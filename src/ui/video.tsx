import { lazy, Suspense } from 'react'
import { View } from 'react-native'
import { untilLoaded } from '#/services/until-loaded'
import type { VideoProps } from './video-player'

const Blank = ({ style }: VideoProps) => <View style={style} />

/** The player is large, so it is a separate chunk. Its space stays empty until it has loaded. */
const Player = lazy(() => untilLoaded(() => import('./video-player')))

/** A silent video. */
export const Video = (props: VideoProps) => (
  <Suspense fallback={<Blank {...props} />}>
    <Player {...props} />
  </Suspense>
)
