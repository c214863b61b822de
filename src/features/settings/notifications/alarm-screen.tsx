/*
 * Lists the alarm switches in titled groups and explains most of them in a small bubble. The state
 * of the switches and their handlers come from useAlarmSwitches, and this screen adds only the
 * labels, the colours and the question marks. The one state it owns is the translation key of the
 * open hint, so at most one bubble is visible at a time. A press on the question mark toggles the
 * bubble, while a press on the background or a loss of focus closes it.
 */
import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { SwitchRow } from '#/features/settings/parts'
import { type TranslationKey, t } from '#/localization/translation'
import { elevation2, gray10, gray60, oliveGreen5, oliveGreen100, routineGreen60 } from '#/ui/colors'
import { QuestionIcon } from '#/ui/icons/later'
import { Pressable } from '#/ui/pressable'
import { Page } from '#/ui/screen/page'
import { Touchable } from '#/ui/touchable'
import { Headline5, Paragraph3 } from '#/ui/typography'
import { useAlarmSwitches } from './use-alarm-switches'

/**
 * The divider is drawn in any case and the heading only with a title, so the weekend switch stands
 * apart without a heading of its own.
 */
const Section = ({ title, children }: { title?: TranslationKey; children: ReactNode }) => (
  <>
    <View style={styles.divider} />
    {title && (
      <Headline5 role="heading" color={oliveGreen100} style={styles.heading}>
        {t(title)}
      </Headline5>
    )}
    {children}
  </>
)

export default function AlarmScreen() {
  const { master, weekendMute, kind, marketing } = useAlarmSwitches()
  const [openHint, setOpenHint] = useState<TranslationKey>()

  // A plain function called during the render, not a component. A component defined in here would
  // be a new type on each render, and React would remount its switch and question mark every time.
  // All the controls have the shape of master, a checked flag and an onChange, so one parameter
  // type fits them.
  const row = (label: TranslationKey, control: typeof master, hint?: TranslationKey) => {
    // The test for undefined matters for rows without a hint, such as the marketing ones. While no
    // bubble is open, openHint is undefined too, and a bare comparison would treat those rows as
    // open.
    const isOpen = hint !== undefined && hint === openHint
    // Stays undefined for a row without a hint, so SwitchRow shows nothing after the label. A
    // press on an open hint closes it, and a press on another replaces the open one.
    const questionMark = hint && (
      <Touchable
        aria-label={`${t('COMMON_INFORMATION')}: ${t(label)}`}
        aria-expanded={isOpen}
        hitSlop={12}
        onPress={() => setOpenHint(isOpen ? undefined : hint)}
        // The bubble would cover the next rows that get the keyboard focus.
        onBlur={() => setOpenHint(undefined)}
      >
        <QuestionIcon width={16} height={16} fillColor={routineGreen60} />
      </Touchable>
    )
    // The bubble hangs out of its row over the rows below, which are drawn later. The zIndex
    // raises the whole open row above them.
    return (
      <View style={isOpen && styles.onTop}>
        <SwitchRow
          {...control}
          label={t(label)}
          color={control.checked ? oliveGreen100 : gray60}
          hint={questionMark}
        />
        {isOpen && (
          <View role="status" style={styles.bubble}>
            <Paragraph3>{t(hint)}</Paragraph3>
          </View>
        )}
      </View>
    )
  }

  // The Pressable around the content catches presses that no control takes, and closes the bubble.
  // It is a convenience only, so it stays out of the keyboard order and doesn't merge the switches
  // into one element for screen readers. It grows to fill the page, so the empty space below the
  // last row reacts too.
  return (
    <Page style={styles.page}>
      <Pressable
        accessible={false}
        tabIndex={-1}
        onPress={() => setOpenHint(undefined)}
        style={styles.content}
      >
        <SwitchRow {...master} label={t('ALARM_ALL_ALARMS')} color={oliveGreen100} />
        <Section title="ALARM_DEFAULT_ALARM">
          {row(
            'ALARM_MORNING_ALARM',
            kind('morningAlarmEnabled'),
            'ALARM_MORNING_ALARM_TOOLTIP_TEXT',
          )}
          {row(
            'ALARM_EVENING_ALARM',
            kind('eveningAlarmEnabled'),
            'ALARM_EVENINGALARM_TOOLTIP_TEXT',
          )}
        </Section>
        <Section title="ALARM_BADGES_AND_PROGRESS">
          {row('ALARM_BY_ROUTINE', kind('routineAlarmEnabled'), 'ALARM_BY_ROUTINE_TOOLTIP_TEXT')}
          {row(
            'ALARM_DOWNGRADE_BADGES',
            kind('badgeDowngradeImminentAlarmEnabled'),
            'ALARM_DOWNGRADE_BADGES_TOOLTIP_TEXT',
          )}
          {row('ROUTINE_TIPS', kind('retentionAlarmEnabled'), 'ROUTINE_TIPS_TOOLTIP_TEXT')}
        </Section>
        <Section title="ALARM_OTHER_ALARMS">
          {row(
            'ALARM_RECEIVE_REACTIONS',
            kind('reactionAlarmEnabled'),
            'ALARM_RECEIVE_REACTIONS_TOOLTIP_TEXT',
          )}
        </Section>
        <Section>
          {row('ALARM_SKIP_WEEKEND_ALARMS', weekendMute, 'ALARM_SKIP_WEEKEND_ALARMS_TOOLTIP_TEXT')}
        </Section>
        <Section title="ALARM_EVENTS_BENEFITS">
          {row('ALARM_APP_PUSHES', marketing('appPushEnabled'))}
          {row('ALARM_RECEIVE_SMS', marketing('smsEnabled'))}
          {row('ALARM_RECEIVE_EMAIL', marketing('emailEnabled'))}
        </Section>
      </Pressable>
    </Page>
  )
}

/**
 * The bubble is positioned absolutely, so opening it doesn't move the other rows. Its top is
 * measured from the height of its own row: in a row 52 high, 85% puts it about 44 down, slightly
 * over the row's lower edge.
 */
const styles = StyleSheet.create({
  page: { paddingTop: 8, paddingBottom: 48 },
  content: { flexGrow: 1, cursor: 'auto' },
  divider: { height: 1, marginVertical: 8, backgroundColor: gray10 },
  heading: { marginTop: 8 },
  onTop: { zIndex: 1 },
  bubble: {
    position: 'absolute',
    top: '85%',
    left: 24,
    width: 200,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderRadius: 5,
    backgroundColor: oliveGreen5,
    ...elevation2,
  },
})
