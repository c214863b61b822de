import { Image as ExpoImage, type ImageProps } from 'expo-image'

/** An image without an `alt` is decorative, and screen readers skip it. */
export const Image = ({ alt = '', ...rest }: ImageProps) => (
  // In a browser, only the label becomes the `alt` attribute.
  <ExpoImage accessible={alt !== ''} accessibilityLabel={alt} {...rest} />
)
