import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { analyticsColor12 } from '#/ui/colors'

export const HorizontalSpacer = ({ size }: { size: number }) => (
  <View style={{ width: size, height: 1 }} />
)

export const VerticalSpacer = ({ size }: { size: number }) => <View style={{ height: size }} />

interface HorizontalLineProps {
  /** The maximum length. By default, the line has the full width. */
  size?: number
  color?: string
  borderTopWidth?: number
  style?: StyleProp<ViewStyle>
}

export const HorizontalLine = ({
  size,
  color = analyticsColor12,
  borderTopWidth = StyleSheet.hairlineWidth,
  style,
}: HorizontalLineProps) => (
  <View style={[{ width: '100%', maxWidth: size, borderTopWidth, borderTopColor: color }, style]} />
)

interface VerticalLineProps {
  /** The maximum length. By default, the line has the full height. */
  size?: number
  color?: string
  border?: number
}

export const VerticalLine = ({
  size,
  color = analyticsColor12,
  border = 0.5,
}: VerticalLineProps) => (
  <View
    style={{ height: '100%', maxHeight: size, borderLeftWidth: border, borderLeftColor: color }}
  />
)
