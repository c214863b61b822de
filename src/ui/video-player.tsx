import { useVideoPlayer, type VideoSource, VideoView } from 'expo-video'
import { useEffect, useRef } from 'react'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { Pressable } from '#/ui/pressable'
import { isMotionReduced } from '#/ui/reduced-motion'

export interface VideoProps {
  source: VideoSource
  /** Otherwise, or with reduced motion, the video stops at its last frame until it is pressed. */
  isLooping?: boolean
  /** The video restarts whenever this turns true. */
  isPlaying?: boolean
  style?: StyleProp<ViewStyle>
}

/** Only for `video.tsx`, which loads it on first use. */
export default function VideoPlayer({ source, isPlaying = true, style, ...rest }: VideoProps) {
  const isLooping = !!rest.isLooping && !isMotionReduced()
  const hasEnded = useRef(false)
  const player = useVideoPlayer(source, created => {
    created.loop = isLooping
    created.muted = true
  })

  useEffect(() => {
    hasEnded.current = false
    player.pause()
    player.seekBy(-player.currentTime)
    if (isPlaying) player.play()
    const listener = player.addListener('playToEnd', () => {
      hasEnded.current = !isLooping
    })
    return () => listener.remove()
  }, [player, isPlaying, isLooping])

  function replay(): void {
    if (!hasEnded.current) return
    hasEnded.current = false
    player.replay()
    player.play()
  }

  return (
    <Pressable aria-hidden focusable={false} tabIndex={-1} onPress={replay} style={style}>
      <VideoView
        player={player}
        nativeControls={false}
        playsInline
        contentFit="contain"
        style={styles.video}
      />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  video: { width: '100%', height: '100%', pointerEvents: 'none' },
})
