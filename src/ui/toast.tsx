import { StyleSheet, View } from 'react-native'
import Animated, { FadeInDown } from 'react-native-reanimated'
import type { ToastOptions } from '#/services/modality'
import { gray20, isLightTheme, LIGHT_COLORS, lightRed10, lightRed30, lightRed50 } from '#/ui/colors'
import {
  PelkoCelebrateIcon,
  PelkoCheerIcon,
  PelkoDefaultIcon,
  PelkoGoodIcon,
  PelkoPromiseIcon,
  PelkoTeachIcon,
  PelkoWarnIcon,
} from '#/ui/icons'
import { Headline5 } from '#/ui/typography'

/** The bar is dark in both themes. */
const [barColor, textColor] = isLightTheme
  ? [LIGHT_COLORS.gray80, LIGHT_COLORS.white]
  : [LIGHT_COLORS.gray100, LIGHT_COLORS.gray10]

/** Workers cannot draw, so they name the mascot they mean. */
const mascots = {
  PelkoDefaultIcon,
  PelkoWarnIcon,
  PelkoCheerIcon,
  PelkoPromiseIcon,
  PelkoGoodIcon,
  PelkoCelebrateIcon,
  PelkoTeachIcon,
}

function ToastIcon({ icon }: Required<Pick<ToastOptions, 'icon'>>) {
  if (typeof icon !== 'string') return icon
  const Mascot = mascots[icon]
  return <Mascot width={24} height={24} />
}

/** A short message near the bottom of the screen, drawn by the queue's entry. */
export const Toast = ({ toast: { text, icon, type } }: { toast: ToastOptions }) => (
  <View style={styles.layer}>
    <Animated.View
      entering={FadeInDown.duration(160)}
      role="status"
      aria-live="polite"
      renderToHardwareTextureAndroid
      style={[styles.bar, type === 'error' && styles.error]}
    >
      {icon && (
        <View style={styles.icon}>
          <ToastIcon icon={icon} />
        </View>
      )}
      <View style={styles.message}>
        {typeof text === 'string' ? (
          <Headline5 color={type === 'error' ? lightRed50 : textColor}>{text}</Headline5>
        ) : (
          text
        )}
      </View>
    </Animated.View>
  </View>
)

const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    bottom: 50,
    left: 16,
    right: 16,
    zIndex: 1000,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  bar: {
    width: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 16,
    paddingHorizontal: 24,
    borderRadius: 5,
    backgroundColor: barColor,
    // Dark on dark: a thin line tells the bar from the screen.
    borderWidth: isLightTheme ? 0 : StyleSheet.hairlineWidth,
    borderColor: gray20,
  },
  error: { borderWidth: 1, borderColor: lightRed30, backgroundColor: lightRed10 },
  icon: { marginRight: 8 },
  message: { flex: 1 },
})
