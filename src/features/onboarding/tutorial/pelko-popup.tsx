/*
 * Shows the mascot with a line of translated dialogue in a dark bubble. The bubble can have a tip
 * that points up or down at whatever it explains, can fade in after a delay, and becomes a button
 * when it gets a press handler. The caller decides where it goes, through `style` or a wrapping
 * view.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Animated from 'react-native-reanimated'
import { ArrowLottie } from '#/assets/animations'
import { resourceRef } from '#/assets/resources'
import { type TranslationKey, t } from '#/localization/translation'
import { Animation } from '#/ui/animation'
import { gray90, white } from '#/ui/colors'
import { RoundTriangleTopIcon } from '#/ui/icons/later'
import { Image } from '#/ui/image'
import { Pressable } from '#/ui/pressable'
import { Title14Bold } from '#/ui/text-presets'

/**
 * Used with the fill mode `backwards`, which holds opacity 0 during the delay. Without that, the
 * bubble would be visible at first, then vanish and fade in. With a delay of 0 there is no
 * animation at all.
 */
const popIn = { from: { opacity: 0 }, to: { opacity: 1 } }

interface TutorialPelkoPopupProps {
  dialogueKey: TranslationKey
  /** Milliseconds until it appears. It can be tapped from the start. */
  delay?: number
  /** The position of the bubble's tip. Without it, the bubble has no tip. */
  triangleAlign?: 'center' | 'flex-end'
  /**
   * Has no visible effect without `triangleAlign`, as there is then no tip to move or turn.
   */
  triangleDirection?: 'up' | 'down'
  /** Turns the whole bubble into a button with an arrow. */
  onPressNextButton?(): void
  /**
   * Applied after the popup's own styles, so it can override them, for example the margins.
   */
  style?: StyleProp<ViewStyle>
}

export function TutorialPelkoPopup({
  dialogueKey,
  delay = 0,
  triangleAlign,
  triangleDirection = 'up',
  onPressNextButton,
  style,
}: TutorialPelkoPopupProps) {
  // The tip is rendered before the bubble. To point down, the column is reversed, which puts the
  // tip underneath, and the tip itself is turned around.
  const pointsDown = triangleDirection === 'down'
  const content = (
    <>
      <Image source={resourceRef.current.pelkoBasicIcon} style={styles.mascot} />
      <Title14Bold aria-live="polite" color={white} style={styles.text}>
        {t(dialogueKey)}
      </Title14Bold>
    </>
  )
  return (
    <Animated.View
      style={[
        styles.popup,
        pointsDown && styles.upsideDown,
        style,
        delay > 0 && {
          animationName: popIn,
          animationDelay: delay,
          animationDuration: 120,
          animationFillMode: 'backwards',
        },
      ]}
    >
      {!!triangleAlign && (
        <View style={[styles.triangle, { alignSelf: triangleAlign }, pointsDown && styles.turned]}>
          <RoundTriangleTopIcon width={20} height={16} fillColor={gray90} />
        </View>
      )}
      {onPressNextButton ? (
        <Pressable role="button" onPress={onPressNextButton} style={styles.bubble}>
          {content}
          <Animation source={ArrowLottie} autoPlay loop style={styles.arrow} />
        </Pressable>
      ) : (
        <View style={styles.bubble}>{content}</View>
      )}
    </Animated.View>
  )
}

/**
 * `turned` replaces the whole transform of `triangle`, so it has to repeat the shift. Since the
 * shift comes after the rotation, it moves the tip 4 up instead of 4 down. In both directions the
 * tip therefore moves towards the bubble and leaves no gap.
 */
const styles = StyleSheet.create({
  popup: { width: 268, maxWidth: '90%', alignSelf: 'flex-end', marginRight: 16 },
  upsideDown: { flexDirection: 'column-reverse' },
  triangle: { marginHorizontal: 13, transform: [{ translateY: 4 }] },
  turned: { transform: [{ rotate: '180deg' }, { translateY: 4 }] },
  bubble: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 16,
    borderRadius: 8,
    backgroundColor: gray90,
  },
  mascot: { width: 30, height: 30 },
  text: { flex: 1 },
  arrow: { width: 36, height: 36, transform: [{ scale: 1.3 }] },
})
