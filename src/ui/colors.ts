import type { Theme } from '@react-navigation/native'
import { DarkTheme } from '@react-navigation/native'
import { DARK_COLORS } from '#/assets/palettes'
import { black, isLightTheme, opacityGray5, opacityGray20 } from '#/assets/theme'

export { DARK_COLORS, LIGHT_COLORS } from '#/assets/palettes'
export * from '#/assets/theme'

/** The navigator's own light theme serves in the light theme. */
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
export const elevation4 = raised(opacityGray5, [2, 10], 5, 10, 0.1)
export const shadow30 = raised(opacityGray20, [0, 4], 16, 0)
export const textShadow30 = {
  textShadowColor: opacityGray20,
  textShadowOffset: { width: 0, height: 4 },
  textShadowRadius: 16,
}
