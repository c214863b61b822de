import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
import { t } from '#/localization/translation'
import { cardOutline, elevation2, oliveGreen5, routineGreen60 } from '#/ui/colors'
import { InformationIcon } from '#/ui/icons/later'
import { Touchable } from '#/ui/touchable'
import { Paragraph3 } from '#/ui/typography'

const bubblePlaces = {
  top: { bottom: '100%', marginBottom: 20 },
  right: { left: '100%', marginLeft: 20 },
  bottom: { top: '100%', marginTop: 5 },
  left: { right: '100%', marginRight: 20 },
} satisfies Record<string, ViewStyle>

interface TooltipProps {
  text: string
  onPress?(): void
  showTooltip: boolean
  position?: keyof typeof bubblePlaces
  size?: number
  iconStyles?: StyleProp<ViewStyle>
  textStyles?: StyleProp<TextStyle>
  fillColor?: string
}

export const Tooltip = ({
  text,
  onPress,
  showTooltip,
  position = 'right',
  size = 16,
  iconStyles,
  textStyles,
  fillColor = routineGreen60,
}: TooltipProps) => (
  <View style={styles.anchor}>
    <Touchable
      aria-label={t('COMMON_INFORMATION')}
      activeOpacity={0.9}
      hitSlop={12}
      onPress={onPress}
      style={iconStyles}
    >
      <InformationIcon width={size} height={size} fillColor={fillColor} />
    </Touchable>
    {showTooltip && (
      <View role="tooltip" style={[styles.bubble, bubblePlaces[position]]}>
        <Paragraph3 style={textStyles}>{text}</Paragraph3>
      </View>
    )}
  </View>
)

const styles = StyleSheet.create({
  anchor: { zIndex: 10, alignItems: 'center', justifyContent: 'center' },
  bubble: {
    ...cardOutline,
    position: 'absolute',
    width: 'auto',
    minWidth: 120,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderRadius: 5,
    backgroundColor: oliveGreen5,
    ...elevation2,
  },
})
