import { StyleSheet } from 'react-native'
import Animated from 'react-native-reanimated'
import { ownColors, shadow30 } from '#/ui/colors'
import { PlusIcon } from '#/ui/icons'
import { Touchable } from '#/ui/touchable'

export const ADD_BUTTON_SIZE = 56
export const ADD_BUTTON_MARGIN = 16

interface RoundAddButtonProps {
  label: string
  color: string
  plusColor: string
  ringColor?: string
  /** Only for a button that opens a menu. */
  isOpen?: boolean
  onPress(): void
}

export const RoundAddButton = ({
  label,
  color,
  plusColor,
  ringColor = color,
  isOpen,
  onPress,
}: RoundAddButtonProps) => (
  <Touchable
    aria-label={label}
    aria-expanded={isOpen}
    activeOpacity={0.85}
    onPress={onPress}
    style={[styles.button, { backgroundColor: color, borderColor: ringColor }]}
  >
    <Animated.View
      style={{
        transform: [{ rotate: isOpen ? '45deg' : '0deg' }],
        transitionProperty: 'transform',
        transitionDuration: 160,
      }}
    >
      <PlusIcon width={24} height={24} fillColor={plusColor} />
    </Animated.View>
  </Touchable>
)

const styles = StyleSheet.create({
  button: {
    ...ownColors,
    position: 'absolute',
    right: ADD_BUTTON_MARGIN,
    bottom: ADD_BUTTON_MARGIN,
    width: ADD_BUTTON_SIZE,
    height: ADD_BUTTON_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: ADD_BUTTON_SIZE / 2,
    ...shadow30,
  },
})
