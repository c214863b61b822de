import { useVideoPlayer, type VideoSource, VideoView } from 'expo-video'
import type { StyleProp, ViewStyle } from 'react-native'

interface LoopingVideoProps {
  source: VideoSource
  style?: StyleProp<ViewStyle>
}

/** A silent moving picture. Load what holds it with `import()`: the player is large. */
export function LoopingVideo({ source, style }: LoopingVideoProps) {
  const player = useVideoPlayer(source, created => {
    created.loop = true
    created.muted = true
    created.play()
  })
  return <VideoView player={player} nativeControls={false} contentFit="contain" style={style} />
}
