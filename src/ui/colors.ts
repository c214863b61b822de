import type { Theme } from '@react-navigation/native'
import { DarkTheme } from '@react-navigation/native'
import { Platform } from 'react-native'
import { DARK_COLORS } from '#/assets/palettes'
import { colors, isLightTheme } from '#/assets/theme'

export { DARK_COLORS, LIGHT_COLORS, THEME_KEY } from '#/assets/palettes'
export {
  calibrateHighlightColor,
  colors,
  isLightTheme,
} from '#/assets/theme'

/**
 * For areas whose colour has a meaning, and for backgrounds of icons with a fixed colour. A
 * browser's contrast theme replaces all other backgrounds, but never the colours of icons. Selected
 * elements get an outline in such a theme (public/index.html).
 */
export const ownColors: object = Platform.OS === 'web' ? { forcedColorAdjust: 'none' } : {}

/** Contrast themes remove shadows but show this outline, which sets a card off from the screen. */
export const cardOutline = {
  outlineWidth: 1,
  outlineStyle: 'solid',
  outlineColor: 'transparent',
} as const

export const {
  white,
  black,
  dimmedColor,
  gray5,
  gray10,
  gray20,
  gray30,
  gray40,
  gray50,
  gray60,
  gray70,
  gray80,
  gray90,
  gray100,
  opacityGray20,
  opacityGray30,
  opacityGray40,
  opacityGray50,
  opacityGray60,
  routineGreen5,
  routineGreen10,
  routineGreen40,
  routineGreen50,
  routineGreen60,
  routineGreen70,
  routineGreen100,
  oliveGreen5,
  oliveGreen30,
  oliveGreen50,
  oliveGreen60,
  oliveGreen70,
  oliveGreen90,
  oliveGreen100,
  lightRed10,
  lightRed30,
  lightRed40,
  lightRed50,
  lightBlue10,
  lightBlue30,
  lightBlue40,
  lightBlue50,
  lightGreen10,
  lightGreen20,
  lightGreen30,
  lightGreen40,
  lightYellow10,
  lightYellow30,
  lightYellow40,
  highlightColor1,
  highlightColor5,
  highlightColor8,
  highlightColor13,
  highlightColor16,
  analyticsColor1,
  analyticsColor2,
  analyticsColor3,
  analyticsColor4,
  analyticsColor5,
  analyticsColor6,
  analyticsColor7,
  analyticsColor8,
  analyticsColor9,
  analyticsColor10,
  analyticsColor11,
  analyticsColor12,
  pastelColor1,
  pastelColor9,
  pastelColor14,
} = colors

/** The light theme uses the navigator's default. */
export const navigationTheme: Theme | undefined = isLightTheme
  ? undefined
  : {
      ...DarkTheme,
      colors: {
        primary: DARK_COLORS.routineGreen60,
        background: DarkTheme.colors.background,
        card: DARK_COLORS.white,
        text: DARK_COLORS.gray90,
        border: DARK_COLORS.gray10,
        notification: 'rgb(255, 69, 58)',
      },
    }

const raised = (
  shadowColor: string,
  [width, height]: readonly [number, number],
  shadowRadius: number,
  elevation: number,
  shadowOpacity?: number,
) => ({ shadowColor, shadowOffset: { width, height }, shadowRadius, elevation, shadowOpacity })

export const elevation1 = raised(black, [0, 1], 2.22, 3, 0.22)
export const elevation2 = raised(black, [0, 2], 3.84, 5, 0.25)
export const elevation3 = raised(black, [0, 4], 4.65, 8, 0.3)
export const shadow30 = raised(opacityGray20, [0, 4], 16, 0)
