import { useAtomValue } from 'jotai'
import { useEffect } from 'react'
import { AccessibilityInfo, StyleSheet, View } from 'react-native'
import Animated, { FadeInDown } from 'react-native-reanimated'
import { currentRouteNameAtom } from '#/services/current-route'
import { dismissOwn, type ToastOptions } from '#/services/modality'
import { RouteName } from '#/services/routes'
import {
  cardOutline,
  gray20,
  isLightTheme,
  LIGHT_COLORS,
  lightRed10,
  lightRed30,
  lightRed50,
} from '#/ui/colors'
import {
  PelkoCelebrateIcon,
  PelkoCheerIcon,
  PelkoDefaultIcon,
  PelkoGoodIcon,
  PelkoPromiseIcon,
  PelkoTeachIcon,
  PelkoWarnIcon,
} from '#/ui/icons'
import { Touchable } from '#/ui/touchable'
import { Headline5 } from '#/ui/typography'

/** The bar is dark in both themes. */
const [barColor, textColor] = isLightTheme
  ? [LIGHT_COLORS.gray80, LIGHT_COLORS.white]
  : [LIGHT_COLORS.gray100, LIGHT_COLORS.gray10]

/** Code that cannot render, such as services, names its icon instead. */
const mascots = {
  PelkoDefaultIcon,
  PelkoWarnIcon,
  PelkoCheerIcon,
  PelkoPromiseIcon,
  PelkoGoodIcon,
  PelkoCelebrateIcon,
  PelkoTeachIcon,
}

function ToastIcon({ icon }: { icon: NonNullable<ToastOptions['icon']> }) {
  if (typeof icon !== 'string') return icon
  const Mascot = mascots[icon]
  return <Mascot width={24} height={24} />
}

/** An element with `role="status"` must already surround it, or browsers do not announce it. */
export function ToastBar({ toast: { key, text, icon, type, link } }: { toast: ToastOptions }) {
  // Native apps do not announce new elements. Only the kit's demo page passes more than a string.
  useEffect(() => {
    if (typeof text === 'string') AccessibilityInfo.announceForAccessibility(text)
  }, [text])
  return (
    <Animated.View
      entering={FadeInDown.duration(160)}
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
      {link && (
        <Touchable
          role="link"
          onPress={() => {
            dismissOwn(key)
            link.onPress()
          }}
          style={styles.link}
        >
          <Headline5 color={LIGHT_COLORS.routineGreen50}>{link.label}</Headline5>
        </Touchable>
      )}
    </Animated.View>
  )
}

/** A short message near the bottom of the screen, rendered from the queue. */
export function Toast({ toast }: { toast: ToastOptions }) {
  const isHome = useAtomValue(currentRouteNameAtom) === RouteName.Home
  return (
    <View style={[styles.layer, isHome && styles.besideAdd, toast.link && styles.pressable]}>
      <ToastBar toast={toast} />
    </View>
  )
}

const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    // Above a form's submit bar.
    bottom: 84,
    left: 16,
    right: 16,
    zIndex: 1000,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  /** Leaves room for the add button on Home. */
  besideAdd: { left: 12, right: 84 },
  pressable: { pointerEvents: 'box-none' },
  link: { margin: -16, marginLeft: 0, padding: 16 },
  bar: {
    ...cardOutline,
    width: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 16,
    paddingHorizontal: 24,
    borderRadius: 5,
    backgroundColor: barColor,
    // In the dark theme, a thin line sets the bar apart from the screen.
    borderWidth: isLightTheme ? 0 : StyleSheet.hairlineWidth,
    borderColor: gray20,
  },
  error: { borderWidth: 1, borderColor: lightRed30, backgroundColor: lightRed10 },
  icon: { marginRight: 8 },
  message: { flex: 1 },
})
