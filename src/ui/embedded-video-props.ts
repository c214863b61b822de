export interface EmbeddedVideoProps {
  /** The embed URL from the video service. */
  address: string
  title: string
  height: number
}
