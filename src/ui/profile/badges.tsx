import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { gray20, gray100, isLightTheme, oliveGreen100, white } from '#/ui/colors'
import { Body14Regular } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { Text } from '#/ui/typography'

interface BadgesProps {
  badges: string[]
  flexDirection?: 'row' | 'column'
  margin?: number
  padding?: number
  /** Replaces margin, padding and direction. */
  style?: StyleProp<ViewStyle>
}

export function Badges({ badges, flexDirection = 'column', margin, padding, style }: BadgesProps) {
  if (badges.length === 0) return null
  return (
    <View style={[styles.box, style ?? { flexDirection, margin, padding }]}>
      {badges.map(badge => (
        <Text key={badge} style={styles.badge}>
          {badge}
        </Text>
      ))}
    </View>
  )
}

const labelColor = isLightTheme ? '#475B4A' : oliveGreen100

interface ChipProps {
  label: string
  isActive?: boolean
  background?: string
  color?: string
  style?: StyleProp<ViewStyle>
  onPress?(label: string): void
}

export const Chip = ({ label, isActive = false, background, color, style, onPress }: ChipProps) => (
  <Touchable
    aria-pressed={isActive}
    onPress={() => onPress?.(label)}
    style={[
      styles.chip,
      { backgroundColor: isActive ? background : 'rgba(204,204,204,0.3)' },
      style,
    ]}
  >
    <Body14Regular color={color ?? labelColor}>{label}</Body14Regular>
  </Touchable>
)

const styles = StyleSheet.create({
  box: {
    gap: 4,
    alignItems: 'center',
    borderWidth: 1,
    borderRadius: 12,
    borderColor: gray20,
    backgroundColor: white,
  },
  badge: { fontSize: 14, lineHeight: 17, color: gray100 },
  chip: { paddingVertical: 6, paddingHorizontal: 12, borderRadius: 8 },
})
