/*
 * Shows the end of a run: the total time, then one row for each member with the time it took and
 * the difference from its plan, and buttons to close or to edit the group. All of it is calculated
 * from the finished run and the timer settings in the props, without state. Two celebrations start
 * once, when the summary appears.
 */
import { useEffect, useRef } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import { type GroupRun, getPlannedSeconds, type TimerInfo } from '#/domain/routines/group-run'
import { formatDifference, formatTakenTime } from '#/features/routine-groups/durations'
import { t } from '#/localization/translation'
import type { AnimationPlayer } from '#/ui/animation'
import { SubmitButton } from '#/ui/buttons'
import { ConfettiCannon, type ConfettiCannonHandle, createSlot } from '#/ui/celebration'
import { StreakLottieConfetti } from '#/ui/celebration/streak-confetti'
import {
  gray5,
  gray10,
  gray60,
  gray80,
  gray90,
  gray100,
  LIGHT_COLORS,
  ownColors,
  routineGreen50,
  routineGreen60,
} from '#/ui/colors'
import { CheckIcon } from '#/ui/icons/later'
import { Heading20SemiBold, Title16Bold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { Paragraph1, Paragraph2, Paragraph3, Text } from '#/ui/typography'

/**
 * Connects the cannon at the end of the summary with the effect that starts it. It belongs to the
 * module, so summaries shown at the same time would share it.
 */
const cannon = createSlot<ConfettiCannonHandle>()

interface ResultProps {
  title: string
  /**
   * In seconds, like actual.
   */
  planned: number
  /** Missing if the member was recorded outside the runner. */
  actual?: number
  isSkipped: boolean
}

/**
 * Tests actual against undefined, because 0 seconds is a result too. A member without recorded
 * seconds shows just a dash. A skipped one shows a dash as well, but keeps the line with the
 * difference if seconds were recorded for it.
 */
const Result = ({ title, planned, actual, isSkipped }: ResultProps) => (
  <View role="listitem" style={styles.result}>
    <Paragraph1 color={gray90} style={styles.title}>
      {title}
    </Paragraph1>
    <View style={styles.times}>
      <Paragraph1 color={gray90} fontWeight="600">
        {isSkipped || actual === undefined ? '-' : formatTakenTime(actual)}
      </Paragraph1>
      {actual !== undefined && (
        <Paragraph3 color={gray60}>{formatDifference(actual, planned)}</Paragraph3>
      )}
    </View>
  </View>
)

interface SummaryProps {
  run: GroupRun
  members: HomeTableItemInfo[]
  timerInfo: TimerInfo
  onClose(): void
  onEdit(): void
}

/** Compares the time that each member took with its planned time. */
export function Summary({ run, members, timerInfo, onClose, onEdit }: SummaryProps) {
  // Adds up what the run recorded, not the rows: { a: 300, b: 90 } gives 390, and a member
  // recorded outside the runner adds nothing. The initial 0 is needed, because reduce throws on an
  // empty array without one.
  const total = Object.values(run.actualSeconds).reduce((sum, seconds) => sum + seconds, 0)
  const paper = useRef<AnimationPlayer>(null)
  // Runs after the children have mounted, when their handles can be set. The empty dependencies
  // keep a later render from starting the confetti again.
  useEffect(() => {
    cannon.current?.start()
    paper.current?.play()
  }, [])

  // The confetti comes last and so lies over the list and the buttons. The tabIndex lets the
  // keyboard reach the list to scroll it in a browser. The buttons stand outside the ScrollView
  // and stay in view however many members there are.
  return (
    <View style={styles.summary}>
      <ScrollView tabIndex={0} contentContainerStyle={[styles.column, styles.contents]}>
        <View style={styles.check}>
          <CheckIcon width={36} height={36} fillColor={LIGHT_COLORS.white} />
        </View>
        <Heading20SemiBold role="heading" aria-level={1} color={gray100} textAlign="center">
          {t('ROUTINE_GROUP_RUNNER_COMPLETE_TITLE')}
        </Heading20SemiBold>
        <View style={styles.total}>
          <Paragraph1 color={gray80} textAlign="center">
            {t('ROUTINE_GROUP_RUNNER_COMPLETE_TIMER_DURATION_INFO')}
            <Text fontWeight="bold">{formatTakenTime(total)}</Text>
          </Paragraph1>
        </View>
        <View role="list">
          {members.map(({ id, title }) => (
            <Result
              key={id}
              title={title}
              planned={getPlannedSeconds(timerInfo, id)}
              actual={run.actualSeconds[id]}
              isSkipped={run.skippedIds.includes(id)}
            />
          ))}
        </View>
      </ScrollView>
      <View style={styles.column}>
        <SubmitButton background={routineGreen50} onPress={onClose}>
          <Title16Bold color={LIGHT_COLORS.oliveGreen100}>
            {t('ROUTINE_GROUP_RUNNER_COMPLETE_CTA_BUTTON_LABEL')}
          </Title16Bold>
        </SubmitButton>
        <Touchable onPress={onEdit} style={styles.edit}>
          <Paragraph2 color={gray60} style={styles.link}>
            {t('ROUTINE_GROUP_RUNNER_COMPLETE_MODIFY_CTA_BUTTON_LABEL')}
          </Paragraph2>
        </Touchable>
      </View>
      <StreakLottieConfetti ref={paper} />
      <ConfettiCannon slot={cannon} fallDuration={4_000} />
    </View>
  )
}

/**
 * The list and the buttons share column, so both stop at a width of 600 and keep the same edges.
 * The check is a circle because an icon of 36 with a padding of 16 on each side makes 68, twice
 * the radius of 34. The minWidth of 0 lets a long title wrap instead of pushing the times out of
 * the row.
 */
const styles = StyleSheet.create({
  summary: { flex: 1 },
  column: { width: '100%', maxWidth: 600, alignSelf: 'center', paddingHorizontal: 20 },
  contents: { gap: 16, paddingTop: 56, paddingBottom: 24 },
  check: {
    ...ownColors,
    alignSelf: 'center',
    padding: 16,
    borderRadius: 34,
    backgroundColor: routineGreen60,
  },
  total: { padding: 14, borderRadius: 12, backgroundColor: gray5 },
  result: {
    minHeight: 68,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderBottomColor: gray10,
  },
  title: { flex: 1, minWidth: 0 },
  times: { alignItems: 'flex-end' },
  edit: { alignSelf: 'center', padding: 16 },
  link: { textDecorationLine: 'underline' },
})
