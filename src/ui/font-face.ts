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
 * Native apps select a font face by its name. Browsers get family and weight, so that letters from
 * fallback fonts (public/fonts/fonts.css) are bold as well.
 */
export const fontFace = (
  family: string,
  face: Face,
): { fontFamily: string; fontWeight?: (typeof weights)[Face] } =>
  Platform.OS === 'web'
    ? { fontFamily: `${family}, var(--fallback-fonts)`, fontWeight: weights[face] }
    : { fontFamily: `${family}-${face}` }

/** How much the system's text size can enlarge a text. */
export const MAX_FONT_SCALE = 1.6
