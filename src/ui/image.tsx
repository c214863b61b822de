import { Image as ExpoImage, type ImageProps } from 'expo-image'

/** A picture. Without an `alt` it is decoration, and screen readers pass over it. */
export const Image = ({ alt = '', ...rest }: ImageProps) => (
  // In a browser only the label becomes the `alt` attribute.
  <ExpoImage accessible={alt !== ''} accessibilityLabel={alt} {...rest} />
)
