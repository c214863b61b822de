/*
 * Shows a full-screen hint whose content follows the finger and springs back on release. A pan
 * gesture decides whether the tab changes, and a touchable that fills the screen handles plain
 * taps. Showing it is tied to a flag in the user's profile, and one dialog key connects opening
 * with closing.
 */
import { StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'
import { SwipeLeftLottie } from '#/assets/animations'
import type { UserProfile } from '#/domain/people/user-profile'
import { t } from '#/localization/translation'
import { dismissOwn, showDialog } from '#/services/modality'
import { raiseFlag } from '#/store/raise-flag'
import { Animation } from '#/ui/animation'
import { dimmedColor, LIGHT_COLORS } from '#/ui/colors'
import { BaseModalWithoutWrapper } from '#/ui/modals'
import { CustomText, FontWeight } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'

const ENTRY_KEY = 'TodoSwipeEnableOnboardingModal'
/**
 * Compared with the signed distance: a drag of 60 to the right changes the tab, while 40 to the
 * right or 60 to the left just closes the hint.
 */
const FAR_ENOUGH = 50

const close = () => dismissOwn(ENTRY_KEY)

/**
 * Demonstrates the swipe between the tabs: a swipe to the right changes the tab, and any touch
 * closes the hint.
 */
function SwipeHint({ onSwipeRight }: { onSwipeRight(): void }) {
  const offset = useSharedValue(0)
  // The pan takes over after 20 points sideways, which leaves taps to the touchable. The callbacks
  // run on the JS thread because they call ordinary functions. `onFinalize` also runs for a
  // gesture that fails or is cancelled, so the content returns to its place then too.
  const swipe = Gesture.Pan()
    .runOnJS(true)
    .activeOffsetX([-20, 20])
    .onUpdate(({ translationX }) => offset.set(translationX))
    .onEnd(({ translationX }) => {
      if (translationX > FAR_ENOUGH) onSwipeRight()
      close()
    })
    .onFinalize(() => offset.set(withSpring(0)))
  const style = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }))
  return (
    <BaseModalWithoutWrapper isFullScreen overlayColor={dimmedColor} onRequestClose={close}>
      <GestureDetector gesture={swipe} touchAction="none">
        <View style={styles.screen}>
          <Touchable activeOpacity={1} onPress={close} style={styles.button}>
            <Animated.View style={[styles.content, style]}>
              <CustomText fontSize={40} fontWeight={FontWeight.bold} color={LIGHT_COLORS.white}>
                {t('HOME_SWIPE_HINT')}
              </CustomText>
              <Animation source={SwipeLeftLottie} autoPlay loop style={styles.hand} />
            </Animated.View>
          </Touchable>
        </View>
      </GestureDetector>
    </BaseModalWithoutWrapper>
  )
}

/** Explains once that a swipe changes the tab. */
export function showSwipeHint(profile: UserProfile | null, onSwipeRight: () => void): void {
  if (!profile || profile.interactionFlag.swipeHintComplete) return
  // Raised on showing and not on closing, so the hint counts as seen however it ends.
  raiseFlag(profile, 'swipeHintComplete')
  showDialog(ENTRY_KEY, () => <SwipeHint onSwipeRight={onSwipeRight} />)
}

/**
 * `flex: 1` on the button makes the whole screen a target for the closing tap.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  button: { flex: 1, justifyContent: 'center' },
  content: { alignItems: 'center', padding: 20 },
  hand: { width: 200, height: 200 },
})
