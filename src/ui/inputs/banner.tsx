import { Children, type ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { t } from '#/localization/translation'
import { LIGHT_COLORS, oliveGreen50, ownColors } from '#/ui/colors'
import { XIcon } from '#/ui/icons'
import { Touchable } from '#/ui/touchable'
import { Text } from '#/ui/typography'

interface BannerProps {
  isOpen: boolean
  children?: ReactNode
  onPositive?(): void
  /** Adds a close button. */
  onNegative?(): void
  background?: string
  style?: StyleProp<ViewStyle>
}

export function Banner({
  isOpen,
  children,
  onPositive,
  onNegative,
  background = oliveGreen50,
  style,
}: BannerProps) {
  const close = t('COMMON_CLOSE')
  if (!isOpen) return null
  return (
    <View style={[styles.strip, { backgroundColor: background }, style]}>
      <Touchable onPress={onPositive} style={styles.contents}>
        {Children.map(children, child =>
          typeof child === 'string' || typeof child === 'number' ? (
            <Text fontWeight="500" style={styles.text}>
              {child}
            </Text>
          ) : (
            child
          ),
        )}
      </Touchable>
      {onNegative && (
        <Touchable aria-label={close} hitSlop={8} onPress={onNegative} style={styles.close}>
          <XIcon width={18} height={18} fillColor={LIGHT_COLORS.gray100} />
        </Touchable>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  strip: {
    ...ownColors,
    width: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
  },
  contents: {
    flex: 1,
    maxWidth: 1400,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 10,
    paddingHorizontal: 16,
  },
  close: { paddingVertical: 10, paddingRight: 16 },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 21, color: LIGHT_COLORS.gray100 },
})
