import { View } from 'react-native'
import { lightRed40 } from '#/ui/colors'

/** At the corner of an icon whose button has never been pressed. */
export const RedDot = ({ size }: { size: number }) => (
  <View
    style={{
      position: 'absolute',
      top: 0,
      right: -size / 2,
      width: size,
      height: size,
      borderRadius: size / 2,
      backgroundColor: lightRed40,
    }}
  />
)
