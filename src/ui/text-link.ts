import { Platform } from 'react-native'
import { inBackground } from '#/platform/background'
import { openUrl } from '#/platform/links'

/** Turns words in a sentence into a link. In a browser, only real links work with the keyboard. */
export const linkTo = (href: string) => ({
  role: 'link' as const,
  ...(Platform.OS === 'web'
    ? { href, hrefAttrs: { target: '_blank', rel: 'noopener' } }
    : { onPress: () => inBackground(openUrl(href), 'openUrl') }),
})
