/*
 * Provides the base that the button variants build on: a `Touchable` with centred content, rounded
 * corners, CSS-like padding and a background.
 */
import { StyleSheet } from 'react-native'
import { gray10, white } from '#/ui/colors'
import { parsePadding } from '#/ui/lengths'
import { Touchable, type TouchableProps } from '#/ui/touchable'

export interface BaseButtonProps extends TouchableProps {
  /** One to four lengths as in CSS: "14px 16px". */
  padding?: string
  background?: string
}

export function BaseButton({
  padding = '14px 16px',
  background = white,
  disabled,
  style,
  ...rest
}: BaseButtonProps) {
  // Later styles win, so `style` can override even the gray10 of a disabled button. `ActiveButton`
  // needs this to keep its colours.
  return (
    <Touchable
      {...rest}
      disabled={disabled}
      style={[
        styles.button,
        parsePadding(padding),
        { backgroundColor: disabled ? gray10 : background },
        style,
      ]}
    />
  )
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', borderRadius: 5 },
})
