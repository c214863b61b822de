import { View } from 'react-native'
import type { MoveControlProps } from './move-control-props'

export const MoveControl = ({ label, onMove, children }: MoveControlProps) => (
  <View
    accessible
    accessibilityRole="adjustable"
    aria-label={label}
    accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
    onAccessibilityAction={({ nativeEvent }) =>
      onMove(nativeEvent.actionName === 'increment' ? 1 : -1)
    }
  >
    {children}
  </View>
)
