import { Platform } from 'react-native'

const weights = {
  Light: '300',
  Regular: '400',
  Medium: '500',
  SemiBold: '600',
  Bold: '700',
} as const

type Face = keyof typeof weights

/**
 * The style that sets a text in a face. A phone knows each face by its name. A browser takes family
 * and weight, so that letters from another font are bold too; public/fonts/fonts.css lists those.
 */
export const fontFace = (
  family: string,
  face: Face,
): { fontFamily: string; fontWeight?: (typeof weights)[Face] } =>
  Platform.OS === 'web'
    ? { fontFamily: `${family}, var(--fallback-fonts)`, fontWeight: weights[face] }
    : { fontFamily: `${family}-${face}` }

/** How far the system's text size may enlarge a text. */
export const MAX_FONT_SCALE = 1.6
