import { Platform } from 'react-native'

/**
 * The name of a face for a text's style. Browsers need to hear what to take for the letters that it
 * lacks, Thai ones for example, and until it is there.
 */
export const fontFace = (family: string, weight: string): string =>
  Platform.OS === 'web' ? `${family}-${weight}, system-ui, sans-serif` : `${family}-${weight}`

/** How far the system's text size may enlarge a text. */
export const MAX_FONT_SCALE = 1.6
