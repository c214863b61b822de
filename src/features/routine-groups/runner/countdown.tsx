/*
 * Shows how much of the current member's planned time is left, as a clock and a bar. One remaining
 * value from useRemaining drives the display, the voice cues and the live activity, so they agree
 * on each tick. It falls below 0 in overtime, when the clock turns red.
 */
import { StyleSheet, View } from 'react-native'
import { formatClock, SECOND } from '#/domain/routines/group-run'
import { formatTimerDuration } from '#/features/routine-groups/durations'
import { gray60, gray100, LIGHT_COLORS } from '#/ui/colors'
import { ProgressBar } from '#/ui/layout'
import { Display1, Paragraph1 } from '#/ui/typography'
import { useEndNotifications } from './use-end-notifications'
import type { Playing } from './use-group-run'
import { useLiveActivity } from './use-live-activity'
import { useRemaining } from './use-remaining'
import { useVoiceCues } from './use-voice-cues'

/**
 * In seconds. From here on, before or after the end, the clock uses the smaller font.
 */
const HOUR = 3_600

/** Everything that depends on the clock, so that a tick renders nothing else. */
export function Countdown({ playing, isVoiceOn }: { playing: Playing; isVoiceOn: boolean }) {
  const { planned } = playing.run
  const remaining = useRemaining(playing.run)
  useVoiceCues(playing, remaining, isVoiceOn)
  useEndNotifications(playing)
  useLiveActivity(playing, remaining <= 0)

  // The bar stays full in overtime: with 300 planned, 290 remaining gives step 10, while -20 gives
  // min(300, 320) = 300. At the full time the duration is 0, so a new member's bar empties at once
  // without sliding back.
  return (
    <View style={styles.countdown}>
      <Display1
        role="timer"
        color={remaining < 0 ? LIGHT_COLORS.lightRed40 : gray100}
        maxFontSizeMultiplier={1}
        style={[styles.clock, { fontSize: Math.abs(remaining) < HOUR ? 55 : 50 }]}
      >
        {formatClock(remaining)}
      </Display1>
      <Paragraph1 color={gray60}>{formatTimerDuration(planned)}</Paragraph1>
      <View aria-hidden style={styles.bar}>
        <ProgressBar
          totalStep={planned}
          nowStep={Math.min(planned, planned - remaining)}
          barWidth={240}
          barHeight={6}
          duration={remaining === planned ? 0 : SECOND}
        />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  countdown: { alignItems: 'center' },
  clock: { lineHeight: 72, fontVariant: ['tabular-nums'] },
  bar: { marginTop: 20 },
})
