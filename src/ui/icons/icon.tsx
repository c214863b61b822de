import type { ReactNode } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import Svg from 'react-native-svg'
import { hasContrastTheme } from '#/platform/system-theme'
import { gray20, gray30, gray40, gray50, gray80 } from '#/ui/colors'

export interface IconProps {
  width?: number
  height?: number
  /** Ignored by the mascot and the fires, which have fixed colours. */
  fillColor?: string
  style?: StyleProp<ViewStyle>
}

export type DrawIcon = (color: string, small: boolean) => ReactNode

const DEFAULT_SIZE = 24
/** Icons below this size use a bolder drawing, if they have one. */
const SMALL = 16

/** Contrast themes do not recolour icons, and these colours would be too pale there. */
const paleColors = hasContrastTheme() ? [gray20, gray30, gray40] : []

/** Hidden from screen readers, since icons always have a label beside them or on their button. */
export function Icon({
  width = DEFAULT_SIZE,
  height = DEFAULT_SIZE,
  fillColor,
  style,
  box,
  stretch = false,
  draw,
}: IconProps & { box: string; stretch?: boolean; draw: DrawIcon }) {
  const color = fillColor || gray80
  const drawing = (
    <Svg
      width={width}
      height={height}
      viewBox={box}
      preserveAspectRatio={stretch ? 'none' : 'xMidYMid meet'}
      style={{ flexShrink: 0 }}
      aria-hidden
    >
      {draw(paleColors.includes(color) ? gray50 : color, Math.min(width, height) < SMALL)}
    </Svg>
  )
  // A style on the `Svg` itself would apply rotations and offsets twice in captured images.
  return style ? <View style={[{ width, height }, style]}>{drawing}</View> : drawing
}
