/*
 * Shows the tips as a row of cards that loops without a visible seam. One shared value, `offset`,
 * counts the pixels scrolled; both the drift animation and the finger write to it, and the
 * animated style wraps it into a single lap. The row is repeated often enough to fill the window
 * at every position within that lap.
 */
import { useIsFocused } from '@react-navigation/native'
import { useAtomValue } from 'jotai'
import { useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import { t } from '#/localization/translation'
import { gray5, gray90 } from '#/ui/colors'
import { PelkoCheerIcon, PelkoGoodIcon, PelkoPromiseIcon, PelkoTeachIcon } from '#/ui/icons'
import { reduceMotionEnabledAtom } from '#/ui/reduced-motion'
import { Body15Regular, Title15Bold } from '#/ui/text-presets'
import { windowWidthAtom } from '#/ui/window-size'

/**
 * The order on screen. Each number picks the translation keys and serves as the React key, so it
 * must be unique.
 */
const tips = [
  [2, PelkoTeachIcon],
  [3, PelkoGoodIcon],
  [4, PelkoCheerIcon],
  [1, PelkoPromiseIcon],
] as const

/**
 * A card's 280 pixels plus 12 of margin on each side. The loop is seamless only while a card takes
 * up exactly this width.
 */
const ITEM_WIDTH = 304
const ITEM_DURATION = 6_000
const LAP = tips.length * ITEM_WIDTH

/**
 * Copies are hidden from screen readers, so that each tip is read once.
 */
const Tips = ({ isCopy }: { isCopy: boolean }) => (
  <View aria-hidden={isCopy} style={styles.row}>
    {tips.map(([number, Mascot]) => (
      <View key={number} style={styles.card}>
        <Mascot width={40} height={40} />
        <Title15Bold color={gray90} textAlign="center" style={styles.name}>
          {t(`COUNSEL_ONBOARDING_APPEAL_POINT_REVIEWS_${number}_NAME`)}
        </Title15Bold>
        <Body15Regular color={gray90} textAlign="center">
          {t(`COUNSEL_ONBOARDING_APPEAL_POINT_REVIEWS_${number}_CONTENTS`)}
        </Body15Regular>
      </View>
    ))}
  </View>
)

/** An endless band of the mascot's tips, which moves by itself and can be dragged. */
export function TipBand() {
  const windowWidth = useAtomValue(windowWidthAtom)
  const isFocused = useIsFocused()
  const isMotionReduced = useAtomValue(reduceMotionEnabledAtom)
  const [isHeld, setIsHeld] = useState(false)
  // Centres the first tip.
  const offset = useSharedValue((ITEM_WIDTH - windowWidth) / 2)
  const grabbedAt = useRef(0)

  const isDrifting = isFocused && !isHeld && !isMotionReduced
  useEffect(() => {
    if (!isDrifting) return
    const lap = { duration: tips.length * ITEM_DURATION, easing: Easing.linear }
    // Each repeat jumps back by exactly one lap, which the wrapping below makes invisible.
    // Starting from the current offset lets the drift resume where a drag left it.
    offset.set(withRepeat(withTiming(offset.get() + LAP, lap), -1))
    return () => cancelAnimation(offset)
  }, [offset, isDrifting])

  // The double remainder keeps negative offsets in range. In a window 390 wide the offset starts
  // at -43, which becomes 1173 of 1216, so the second row begins 43 pixels from the left edge and
  // its first card is centred.
  const moved = useAnimatedStyle(() => ({
    transform: [{ translateX: -(((offset.get() % LAP) + LAP) % LAP) }],
  }))

  return (
    <View
      onStartShouldSetResponder={() => true}
      onResponderGrant={({ nativeEvent }) => {
        // Finger position and offset keep a constant sum during a drag, so moving 10 pixels left
        // adds 10 to the offset.
        grabbedAt.current = offset.get() + nativeEvent.pageX
        setIsHeld(true)
      }}
      onResponderMove={({ nativeEvent }) => offset.set(grabbedAt.current - nativeEvent.pageX)}
      onResponderRelease={() => setIsHeld(false)}
      onResponderTerminate={() => setIsHeld(false)}
      style={styles.band}
    >
      <Animated.View style={[styles.row, moved]}>
        {Array.from({ length: Math.ceil(windowWidth / LAP) + 1 }, (_, lap) => lap).map(lap => (
          <Tips key={lap} isCopy={lap > 0} />
        ))}
      </Animated.View>
    </View>
  )
}

const styles = StyleSheet.create({
  band: { overflow: 'hidden', userSelect: 'none' },
  row: { flexDirection: 'row' },
  card: {
    width: 280,
    alignItems: 'center',
    marginHorizontal: (ITEM_WIDTH - 280) / 2,
    padding: 20,
    borderRadius: 12,
    backgroundColor: gray5,
  },
  name: { marginTop: 8, marginBottom: 4 },
})
