import { Platform } from 'react-native'
import { inBackground } from '#/platform/background'
import { openUrl } from '#/platform/links'

/** Makes words within a sentence a link. In a browser only a real one answers to the keyboard. */
export const linkTo = (href: string) => ({
  role: 'link' as const,
  ...(Platform.OS === 'web'
    ? { href, hrefAttrs: { target: '_blank', rel: 'noopener' } }
    : { onPress: () => inBackground(openUrl(href), 'openUrl') }),
})
