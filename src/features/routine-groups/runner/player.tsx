/*
 * Draws the member that is running: its title, the countdown, the next title, the buttons and the
 * time at which the group will end. It holds no state of the run. Everything comes in through
 * playing, and each press goes back to the parent, which answers with a new playing. Only EndTime
 * keeps a clock of its own here.
 */
import { format } from 'date-fns/format'
import { type ReactNode, useEffect, useState } from 'react'
import { Platform, ScrollView, StyleSheet, type TextStyle, View } from 'react-native'
import { commonImages } from '#/assets/images'
import { getGroupEnd, SECOND } from '#/domain/routines/group-run'
import { dateLocale, t } from '#/localization/translation'
import {
  gray5,
  gray60,
  gray70,
  gray80,
  gray100,
  LIGHT_COLORS,
  ownColors,
  routineGreen60,
} from '#/ui/colors'
import { PlayFillIcon } from '#/ui/icons'
import { CheckIcon, PauseIcon, SkipIcon } from '#/ui/icons/later'
import { Image } from '#/ui/image'
import { RichText } from '#/ui/rich-text'
import { Touchable } from '#/ui/touchable'
import { Headline2, Paragraph1, Paragraph2, Paragraph3, Text } from '#/ui/typography'
import { Countdown } from './countdown'
import type { Playing } from './use-group-run'

interface SideButtonProps {
  Icon: typeof SkipIcon
  label: string
  onPress(): void
}

/** `countsOnce`, because a double press must not skip or complete the next member. */
const SideButton = ({ Icon, label, onPress }: SideButtonProps) => (
  <Touchable countsOnce onPress={onPress} style={styles.side}>
    <Icon width={32} height={32} fillColor={gray80} />
    <Paragraph3 color={gray70} textAlign="center">
      {label}
    </Paragraph3>
  </Touchable>
)

const endTimeTags = { finishTime: (time: ReactNode) => <Text fontWeight="bold">{time}</Text> }

/** Gets later with every second of a pause or of overtime. */
function EndTime({ run, waitingSeconds }: Playing) {
  const [now, setNow] = useState(Date.now)
  // Ticks for as long as the row is mounted, whether the run is paused or not, because the row is
  // not told when overtime begins. Needs no dependencies: the run is read in render, so a new one
  // counts at once.
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), SECOND)
    return () => clearInterval(timer)
  }, [])
  const end = getGroupEnd(run, waitingSeconds, now)
  // The format 'p' gives a localized time without seconds, such as 2:05 PM, so the visible text
  // changes only with the minute although the row renders each second. The locale is read on each
  // render and follows a change of language.
  const time = format(end, 'p', { locale: dateLocale.current })
  return (
    <View style={styles.endTime}>
      <Image source={commonImages.pelkoCheckSmall} contentFit="contain" style={styles.mascot} />
      <Paragraph2 color={gray80} textAlign="center">
        <RichText text={t('ROUTINE_GROUP_RUNNER_END_TIME_INFO', { time })} tags={endTimeTags} />
      </Paragraph2>
    </View>
  )
}

interface PlayerProps {
  playing: Playing
  isVoiceOn: boolean
  onTogglePause(): void
  onComplete(): void
  onSkip(): void
}

export function Player({ playing, isVoiceOn, onTogglePause, onComplete, onSkip }: PlayerProps) {
  const { run, member, nextTitle } = playing
  // A null pausedAt means that the run is going. One button serves both ways, so its icon and its
  // label must both depend on this.
  const isPaused = run.pausedAt !== null
  // The heading is a polite live region, so a screen reader reads out the next member's title when
  // it takes the place of the last one. After the last member nextTitle is null and its row stays
  // empty but keeps its height. The complete button shows only an icon and needs the aria-label.
  // It has countsOnce for the same reason as the side buttons. flexGrow lets the contents fill a
  // tall screen and still scroll on a short one.
  return (
    <ScrollView alwaysBounceVertical={false} contentContainerStyle={styles.player}>
      <View style={styles.member}>
        <View style={styles.title}>
          <Headline2
            role="heading"
            aria-level={1}
            aria-live="polite"
            color={gray100}
            textAlign="center"
            numberOfLines={3}
            style={wholeWords}
          >
            {member.title}
          </Headline2>
        </View>
        <Countdown playing={playing} isVoiceOn={isVoiceOn} />
        <Paragraph1 color={gray60} textAlign="center" numberOfLines={1} style={styles.next}>
          {nextTitle && t('ROUTINE_GROUP_RUNNER_NEXT_INFO_TITLE', { title: nextTitle })}
        </Paragraph1>
      </View>
      <View style={styles.buttons}>
        <SideButton
          Icon={isPaused ? PlayFillIcon : PauseIcon}
          label={t(
            isPaused ? 'ROUTINE_GROUP_RUNNER_START_TIMER' : 'ROUTINE_GROUP_RUNNER_PAUSE_TIMER',
          )}
          onPress={onTogglePause}
        />
        <Touchable
          countsOnce
          aria-label={t('COMMON_OPTION_TOGGLE_COMPLETED_LABEL')}
          onPress={onComplete}
          style={styles.complete}
        >
          <CheckIcon width={44} height={44} fillColor={LIGHT_COLORS.white} />
        </Touchable>
        <SideButton Icon={SkipIcon} label={t('ROUTINE_GROUP_RUNNER_SKIP_TIMER')} onPress={onSkip} />
      </View>
      <EndTime {...playing} />
    </ScrollView>
  )
}

/** By default browsers break Korean words anywhere. */
const wholeWords = Platform.OS === 'web' && ({ wordBreak: 'keep-all' } as TextStyle)

/**
 * Some sizes belong together. The radius of 44 is half of 88, which makes the complete button a
 * circle. The mascot stands 32 above its box, so the margin of 56 leaves 24 between it and the
 * buttons, and with a height of 40 it overlaps the box by 8.
 */
const styles = StyleSheet.create({
  player: { flexGrow: 1, alignItems: 'center', paddingHorizontal: 20, paddingBottom: 32 },
  member: { flexGrow: 1, width: '100%', justifyContent: 'center', gap: 16, paddingBottom: 24 },
  // Fixed heights, so that the clock does not move when the next member starts.
  title: { minHeight: 108, justifyContent: 'flex-end' },
  next: { minHeight: 24 },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  side: { width: 80, minHeight: 64, alignItems: 'center', justifyContent: 'center', gap: 4 },
  complete: {
    ...ownColors,
    width: 88,
    height: 88,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 44,
    backgroundColor: routineGreen60,
  },
  endTime: {
    minWidth: 240,
    marginTop: 56,
    paddingVertical: 14,
    paddingHorizontal: 24,
    borderRadius: 12,
    backgroundColor: gray5,
  },
  mascot: { position: 'absolute', top: -32, right: 12, width: 44, height: 40 },
})
