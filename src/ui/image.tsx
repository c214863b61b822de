import { Image as ExpoImage, type ImageProps } from 'expo-image'
import { useState } from 'react'
import { pauseAfter } from '#/services/until-loaded'

/** An image without an `alt` is decorative, and screen readers skip it. */
export function Image({ alt = '', ...rest }: ImageProps) {
  const [failures, setFailures] = useState(0)
  const loadAgain = () => pauseAfter(failures + 1).then(() => setFailures(failures + 1))
  // In a browser, only the label becomes the `alt` attribute.
  const label = { accessible: alt !== '', accessibilityLabel: alt }
  return <ExpoImage key={failures} onError={loadAgain} {...label} {...rest} />
}
