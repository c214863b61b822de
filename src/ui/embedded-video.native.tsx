import { View } from 'react-native'
import { WebView } from 'react-native-webview'
import type { EmbeddedVideoProps } from './embedded-video-props'

/** A video service's own player, without autoplay. */
export const EmbeddedVideo = ({ address, title, height }: EmbeddedVideoProps) => (
  <View style={{ height, borderRadius: 8, overflow: 'hidden' }}>
    <WebView
      source={{ uri: address }}
      aria-label={title}
      mediaPlaybackRequiresUserAction
      allowsInlineMediaPlayback
      allowsFullscreenVideo
      scrollEnabled={false}
    />
  </View>
)
