/*
 * Shows the week as a row of day names with a circle each, in which a check or a shield marks the
 * day. The days come from the store hook, and the caller may give each position a phase to reveal
 * the marks in turn. Day names, colours and spoken labels do not wait for the phase.
 */
import { StyleSheet, View } from 'react-native'
import { CheckLottie, StreakShieldLottie } from '#/assets/animations'
import { commonImages } from '#/assets/images'
import { t } from '#/localization/translation'
import type { GreenLightStreakDay } from '#/store/slices/traffic-light'
import { Animation } from '#/ui/animation'
import { gray10, gray60, lightBlue40, routineGreen70, white } from '#/ui/colors'
import { Image } from '#/ui/image'
import { Detail13SemiBold } from '#/ui/text-presets'
import { useCommonGreenLightStreak } from './use-common-green-light-streak'

/**
 * A mark goes from hidden to playing to still. With the times in useReveal, 1400 ms after opening
 * the first day is still, the next three are playing and the last three are hidden.
 */
export type MarkPhase = 'hidden' | 'playing' | 'still'

/**
 * A negative inset lets the animation reach beyond the circle of 34: with -8 it is 34 + 16 = 50
 * wide, with -5.5 it is 45.
 */
const marks = {
  shield: {
    name: 'STREAK_SHIELD_TOOLTIP_MODAL_TITLE',
    color: lightBlue40,
    image: commonImages.streakShieldCheck,
    animation: StreakShieldLottie,
    speed: 2,
    // The animation has a margin. With this inset, its last frame matches the picture.
    inset: -8,
  },
  success: {
    name: 'HOME_SCREEN_HOME_FIRST_YELLOW_LIGHT_MODAL_STANDARD_LABEL3',
    color: routineGreen70,
    image: commonImages.streakDaysGreenLight,
    animation: CheckLottie,
    speed: 1,
    inset: -5.5,
  },
} as const

/**
 * The shield is checked first, so a day with both flags shows the shield. The shared objects are
 * returned as they are, because Day compares the mark with marks.shield by identity.
 */
function findMark({ isUsedShield, isSuccess }: GreenLightStreakDay) {
  if (isUsedShield) return marks.shield
  return isSuccess ? marks.success : undefined
}

interface DayProps {
  dayOfWeek: string
  mark: ReturnType<typeof findMark>
  phase: MarkPhase
}

const Day = ({ dayOfWeek, mark, phase }: DayProps) => (
  <View
    accessible
    role="img"
    aria-label={mark ? `${dayOfWeek}, ${t(mark.name)}` : dayOfWeek}
    style={styles.day}
  >
    <Detail13SemiBold numberOfLines={1} maxFontSizeMultiplier={1.2} color={mark?.color ?? gray60}>
      {dayOfWeek}
    </Detail13SemiBold>
    <View style={[styles.circle, mark === marks.shield && styles.shielded]}>
      {mark && (
        // Rendered from the start, so that it has loaded when the animation ends.
        <Image
          source={mark.image}
          style={[StyleSheet.absoluteFill, phase !== 'still' && styles.unseen]}
        />
      )}
      {mark && phase === 'playing' && (
        <Animation
          source={mark.animation}
          speed={mark.speed}
          autoPlay
          style={{ position: 'absolute', inset: mark.inset }}
        />
      )}
    </View>
  </View>
)

interface WeekRowProps {
  /**
   * If false, the days keep their names but lose their marks, whatever the store says about them.
   */
  hasMarks: boolean
  /** Plays the marks one by one. Default: all marks are still. */
  phaseOf?(dayIndex: number): MarkPhase
}

/**
 * The phase depends on the position in the row, not on the date. useReveal has seven start times,
 * so an eighth day would stay hidden unless motion is reduced.
 */
export const WeekRow = ({ hasMarks, phaseOf }: WeekRowProps) => (
  <View style={styles.row}>
    {useCommonGreenLightStreak().map((day, index) => (
      <Day
        key={day.key}
        dayOfWeek={day.dayOfWeek}
        mark={hasMarks ? findMark(day) : undefined}
        phase={phaseOf?.(index) ?? 'still'}
      />
    ))}
  </View>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', width: '100%', maxWidth: 340 },
  day: { flex: 1, alignItems: 'center', gap: 8 },
  circle: { width: 34, height: 34, borderRadius: 17, backgroundColor: gray10 },
  shielded: { backgroundColor: white },
  unseen: { opacity: 0 },
})
