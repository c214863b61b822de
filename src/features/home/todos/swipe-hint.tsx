import { StyleSheet } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'
import { SwipeLeftLottie } from '#/assets/animations'
import { kvStorage } from '#/platform/storage'
import { dismissOwn, showDialog } from '#/services/modality'
import { Animation } from '#/ui/animation'
import { dimmedColor, LIGHT_COLORS } from '#/ui/colors'
import { BaseModalWithoutWrapper } from '#/ui/modals'
import { CustomText, FontWeight } from '#/ui/text-presets'

const SHOWN_KEY = 'TODO_SWIPE_ENABLE_ONBOARDING_MODAL_ALREADY_SHOWN'
const ENTRY_KEY = 'TodoSwipeEnableOnboardingModal'
const FAR_ENOUGH = 50

const close = () => dismissOwn(ENTRY_KEY)

/** A drag to the right is what the hint is about: it does what it will do from now on. */
function SwipeHint({ onSwipeRight }: { onSwipeRight(): void }) {
  const offset = useSharedValue(0)
  const swipe = Gesture.Pan()
    .runOnJS(true)
    .activeOffsetX([-20, 20])
    .onUpdate(({ translationX }) => offset.set(translationX))
    .onEnd(({ translationX }) => {
      if (translationX > FAR_ENOUGH) {
        onSwipeRight()
        close()
      }
    })
    .onFinalize(() => offset.set(withSpring(0)))
  const style = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }))
  return (
    <BaseModalWithoutWrapper overlayColor={dimmedColor} onRequestClose={close}>
      <GestureDetector gesture={swipe} touchAction="none">
        <Animated.View style={[styles.content, style]}>
          <CustomText fontSize={40} fontWeight={FontWeight.bold} color={LIGHT_COLORS.white}>
            Swipe!
          </CustomText>
          <Animation source={SwipeLeftLottie} autoPlay loop style={styles.hand} />
        </Animated.View>
      </GestureDetector>
    </BaseModalWithoutWrapper>
  )
}

/** Says once that the tabs also change by a swipe. */
export function showSwipeHint(onSwipeRight: () => void): void {
  if (kvStorage.getBoolean(SHOWN_KEY)) return
  kvStorage.set(SHOWN_KEY, true)
  showDialog(ENTRY_KEY, () => <SwipeHint onSwipeRight={onSwipeRight} />)
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', padding: 60, cursor: 'pointer' },
  hand: { width: 200, height: 200 },
})
