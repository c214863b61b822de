import { View, type ViewProps } from 'react-native'
import { lightRed40, ownColors } from './colors'

interface DotProps extends ViewProps {
  size: number
  color?: string
}

/** A mark that is nothing but its colour, at a corner or within a row. `style` places it. */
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
