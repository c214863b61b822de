import { View, type ViewProps } from 'react-native'
import { lightRed40, ownColors } from './colors'

interface DotProps extends ViewProps {
  size: number
  color?: string
}

/** A coloured mark on a corner or in a row. `style` positions it. */
export const Dot = ({ size, color = lightRed40, style, ...rest }: DotProps) => (
  <View
    {...rest}
    style={[
      ownColors,
      { width: size, height: size, borderRadius: size / 2, backgroundColor: color },
      style,
    ]}
  />
)
