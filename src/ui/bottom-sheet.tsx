import { type ReactNode, useEffect, useState } from 'react'
import { Modal, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'
import { getWindowSize } from '#/platform/window'
import { elevation3, gray20, opacityGray40, white } from '#/ui/colors'
import { useSpokenName } from '#/ui/spoken-names'

interface BottomSheetProps {
  isOpen: boolean
  /** A press on the backdrop, the back button, Escape, or a swipe down. */
  onRequestClose(): void
  children: ReactNode
  style?: StyleProp<ViewStyle>
}

const slide = { duration: 260, easing: Easing.out(Easing.cubic) }
const FAST_SWIPE = 600

/** Rises from the bottom edge over the whole window. */
export function BottomSheet({ isOpen, onRequestClose, children, style }: BottomSheetProps) {
  const close = useSpokenName('close')
  // The sheet stays drawn until it has slid out.
  const [isDrawn, setIsDrawn] = useState(isOpen)
  if (isOpen && !isDrawn) setIsDrawn(true)
  const [height, setHeight] = useState(getWindowSize().height)
  const hidden = useSharedValue(height)

  useEffect(() => {
    if (isOpen) hidden.set(withTiming(0, slide))
    else
      hidden.set(
        withTiming(height, slide, isFinished => {
          if (isFinished) scheduleOnRN(setIsDrawn, false)
        }),
      )
  }, [hidden, isOpen, height])

  const swipe = Gesture.Pan()
    .runOnJS(true)
    .activeOffsetY(10)
    .onUpdate(({ translationY }) => hidden.set(Math.max(0, translationY)))
    .onEnd(({ translationY, velocityY }) => {
      if (translationY > height / 3 || velocityY > FAST_SWIPE) onRequestClose()
      else hidden.set(withTiming(0, slide))
    })
  const sheetStyle = useAnimatedStyle(() => ({ transform: [{ translateY: hidden.get() }] }))
  const backdropStyle = useAnimatedStyle(() => ({
    opacity: 1 - Math.min(1, hidden.get() / height),
  }))

  return (
    <Modal
      visible={isDrawn}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onRequestClose}
    >
      <GestureHandlerRootView style={styles.layer}>
        <Animated.View style={[StyleSheet.absoluteFill, styles.backdrop, backdropStyle]}>
          <Pressable
            aria-label={close}
            role="button"
            onPress={onRequestClose}
            style={StyleSheet.absoluteFill}
          />
        </Animated.View>
        <GestureDetector gesture={swipe}>
          <Animated.View
            onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
            style={[styles.sheet, style, sheetStyle]}
          >
            <View style={styles.handle} />
            {children}
          </Animated.View>
        </GestureDetector>
      </GestureHandlerRootView>
    </Modal>
  )
}

const styles = StyleSheet.create({
  layer: { flex: 1, justifyContent: 'flex-end' },
  backdrop: { backgroundColor: opacityGray40 },
  sheet: {
    width: '100%',
    maxWidth: 600,
    alignSelf: 'center',
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: white,
    ...elevation3,
  },
  handle: {
    alignSelf: 'center',
    width: 36,
    height: 4,
    marginTop: 8,
    borderRadius: 2,
    backgroundColor: gray20,
  },
})
