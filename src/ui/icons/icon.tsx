import type { ReactNode } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import Svg from 'react-native-svg'
import { hasContrastTheme } from '#/platform/system-theme'
import { gray20, gray30, gray40, gray50, gray80 } from '#/ui/colors'

export interface IconProps {
  width?: number
  height?: number
  /** Ignored by the mascot and the fires, which keep colours of their own. */
  fillColor?: string
  style?: StyleProp<ViewStyle>
}

export type DrawIcon = (color: string, small: boolean) => ReactNode

const DEFAULT_SIZE = 24
/** Below this many points an icon that has a bolder drawing shows it. */
const SMALL = 16

/** A contrast theme leaves icons our colours, of which these would be too pale for it. */
const paleColors = hasContrastTheme() ? [gray20, gray30, gray40] : []

/** Icons stand beside a label or in a named button, so screen readers pass over them. */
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
  // On the drawing itself, a captured picture would apply a turn or an offset twice.
  return style ? <View style={[{ width, height }, style]}>{drawing}</View> : drawing
}
