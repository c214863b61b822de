export interface EmbeddedVideoProps {
  /** The address that a video service gives for embedding its player. */
  address: string
  /** For screen readers. */
  title: string
  height: number
}
