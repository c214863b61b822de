import type { EmbeddedVideoProps } from './embedded-video-props'

/** A video service's own player, without autoplay. */
export const EmbeddedVideo = ({ address, title, height }: EmbeddedVideoProps) => (
  <iframe
    src={address}
    title={title}
    allow="encrypted-media; fullscreen; picture-in-picture"
    style={{ width: '100%', height, border: 0, borderRadius: 8, backgroundColor: 'black' }}
  />
)
