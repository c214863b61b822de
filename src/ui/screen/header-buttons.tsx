import { useNavigation } from '@react-navigation/native'
import { type ReactElement, type ReactNode, useLayoutEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { gray40, gray90 } from '#/ui/colors'
import { Touchable, type TouchableProps } from '#/ui/touchable'
import { Paragraph1 } from '#/ui/typography'

interface HeaderButtonProps extends Omit<TouchableProps, 'children'> {
  /** The button's text. If there is an icon, only screen readers use it. */
  label: string
  icon?: ReactNode
  color?: string
}

export const HeaderButton = ({
  label,
  icon,
  color = gray90,
  style,
  ...rest
}: HeaderButtonProps) => (
  <Touchable aria-label={icon ? label : undefined} {...rest} style={[styles.button, style]}>
    {icon ?? (
      <Paragraph1 numberOfLines={1} fontWeight="500" color={rest.disabled ? gray40 : color}>
        {label}
      </Paragraph1>
    )}
  </Touchable>
)

interface HeaderButtons {
  /** Replaces the route's title. */
  title?: string
  /** Replaces the back button. */
  left?: ReactElement
  right?: ReactElement
}

/** Without buttons there must be no view, because iOS 26 draws a button around it. */
const renderSide = (buttons: ReactElement | undefined) =>
  buttons && (() => <View style={styles.side}>{buttons}</View>)

/** Sets the title and buttons of the navigator's header. */
export function useHeaderButtons({ title, left, right }: HeaderButtons): void {
  const navigation = useNavigation()
  useLayoutEffect(() => {
    navigation.setOptions({
      ...(title !== undefined && { title }),
      ...(left && { headerLeft: renderSide(left) }),
      headerRight: renderSide(right),
    })
  }, [navigation, title, left, right])
}

const styles = StyleSheet.create({
  side: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 4 },
  button: {
    minWidth: 44,
    minHeight: 44,
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
