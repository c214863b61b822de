/*
 * Lets the user pick the first and last day of a rest in a monthly calendar that also shows the
 * traffic light of past days. The picks belong to the caller: a press on a day computes new picks
 * from the old ones and hands them up, and they come back as props. A verdict on the picks drives
 * the button's text, its disabled state and the hint above it. The month and its lights are state
 * of the calendar itself.
 */
import { endOfMonth } from 'date-fns/endOfMonth'
import { startOfMonth } from 'date-fns/startOfMonth'
import { useAtomValue } from 'jotai'
import { useEffect, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { core } from '#/data/core'
import { formatDateId, startOfDay } from '#/domain/dates'
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import {
  getLightOfDay,
  judgeRestPicks,
  pickRestDay,
  type RestPicks,
} from '#/domain/people/rest-period'
import type { UserProfile } from '#/domain/people/user-profile'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { t } from '#/localization/translation'
import { announce } from '#/platform/announce'
import { useAppSelector } from '#/store/hooks'
import { BottomSheet } from '#/ui/bottom-sheet'
import { ActionButton, ButtonBar } from '#/ui/buttons'
import { type CalendarDay, MonthHeader, useCalendar, WeekdayRow } from '#/ui/calendar'
import {
  gray50,
  gray60,
  gray80,
  LIGHT_COLORS,
  lightGreen10,
  lightGreen30,
  lightRed30,
  lightYellow30,
  routineGreen60,
} from '#/ui/colors'
import { Dot } from '#/ui/dot'
import { useLoad } from '#/ui/screen/use-load'
import { Touchable } from '#/ui/touchable'
import { getLightName } from '#/ui/traffic-light/status'
import { Paragraph2, Paragraph3 } from '#/ui/typography'

/**
 * Typed as a full record, so a new light colour does not compile until it has a dot. The empty
 * light still renders a dot, but a transparent one.
 */
const dotColors: Record<TrafficLightColor, string> = {
  [TrafficLightColor.green]: lightGreen30,
  [TrafficLightColor.yellow]: lightYellow30,
  [TrafficLightColor.red]: lightRed30,
  [TrafficLightColor.off]: gray50,
  [TrafficLightColor.empty]: 'transparent',
}

/**
 * Keyed by the verdicts of judgeRestPicks; the button can be pressed with the last of them alone.
 */
const submitLabels = {
  noStart: 'USER_REST_SCREEN_SUBMIT_BUTTON_LABEL1',
  noFinish: 'USER_REST_SCREEN_SUBMIT_BUTTON_LABEL2',
  tooLong: 'USER_REST_SCREEN_SUBMIT_BUTTON_LABEL3',
  complete: 'USER_REST_SCREEN_SUBMIT_BUTTON_LABEL4',
} as const

/** Returns the light of each day in a month. Days count as missed only after the cloud's answer. */
function useLightsOfMonth({ userUid, startedAt }: UserProfile, month: Date) {
  const today = useAppSelector(({ home }) => home.currentDate)
  // The formatted month is the key, so turning the page loads another range. For May it spans from
  // 1 May to the start of 31 May, provided that month is a first day.
  const { value: lights } = useLoad(formatDateId(month), () =>
    core.trafficLight.list({ userUid, dateGte: month, dateLte: startOfDay(endOfMonth(month)) }),
  )
  // Without a confirmed answer or a start date, each day gets the empty light. Otherwise a slow or
  // offline load would make days look missed.
  return (day: Date): TrafficLightColor =>
    lights?.isConfirmed && startedAt
      ? getLightOfDay(day, lights, { startedAt, today })
      : TrafficLightColor.empty
}

interface DayProps {
  day: CalendarDay
  light: TrafficLightColor
  picks: RestPicks
  onPress(): void
}

/**
 * Draws one day in two layers: a band behind the days of the period and a circle on top for its
 * ends. With picks from 3 to 6, days 4 and 5 get the full band, while 3 and 6 get a filled circle
 * and half a band each.
 */
function Day({ day: { date, day, isActive }, light, picks: { start, finish }, onPress }: DayProps) {
  const language = useAtomValue(languageAtom)
  // Compares timestamps, as two Date objects are never identical. This needs picks and calendar
  // days with the same time of day; a missing start gives undefined and matches nothing.
  const isStart = date.getTime() === start?.getTime()
  const isFinish = date.getTime() === finish?.getTime()
  const isEnd = isStart || isFinish
  // Both ends count as inside. While the finish is missing there is no band, just the circle of
  // the start.
  const isInside = start !== null && finish !== null && date >= start && date <= finish
  // Inactive days have no dot, so the spoken label leaves out the light as well; trim then removes
  // the space that remains.
  const lightName = isActive ? getLightName(light) : ''
  const numberColor = isActive ? gray80 : gray50
  return (
    <Touchable
      aria-label={`${formatLocaleDateString(date, 'dateStyle_full', language)} ${lightName}`.trim()}
      aria-pressed={isEnd || isInside}
      onPress={onPress}
      style={styles.cell}
    >
      {isInside && (
        <View style={[styles.band, isStart && styles.bandStart, isFinish && styles.bandFinish]} />
      )}
      <View style={[styles.circle, isEnd && styles.end]}>
        <Paragraph2 color={isEnd ? LIGHT_COLORS.white : numberColor}>{day}</Paragraph2>
        {isActive && <Dot size={8} color={dotColors[light]} style={styles.dot} />}
      </View>
    </Touchable>
  )
}

/**
 * The caller keeps the picks, which lets it show them outside the sheet and decide when to drop
 * them.
 */
interface CalendarProps {
  profile: UserProfile
  picks: RestPicks
  setPicks(picks: RestPicks): void
  onSubmit(): void
}

function RestCalendar({ profile, picks, setPicks, onSubmit }: CalendarProps) {
  const [month, setMonth] = useState(() => startOfMonth(new Date()))
  // Date counts months from 0, whereas useCalendar is given them from 1: January is 0 here and is
  // passed as 1.
  const { weeks } = useCalendar(month.getFullYear(), month.getMonth() + 1, profile.weekStartsOn)
  const getLight = useLightsOfMonth(profile, month)
  // Derived from the picks on each render rather than stored, so it cannot disagree with them.
  const verdict = judgeRestPicks(picks)
  const isTooLong = verdict === 'tooLong'
  // Only the button's text changes, which screen readers would not notice.
  useEffect(() => {
    // The effect depends on the boolean, so the text is announced when the picks become too long
    // and not again while they stay so.
    if (isTooLong) announce(t(submitLabels.tooLong))
  }, [isTooLong])

  return (
    <>
      <MonthHeader month={month} onChange={setMonth} />
      <ScrollView contentContainerStyle={styles.grid}>
        <WeekdayRow weekStartsOn={profile.weekStartsOn} />
        {weeks.map(week => (
          <View key={week[0]?.date.getTime()} style={styles.week}>
            {week.map(day => (
              <Day
                key={day.date.getTime()}
                day={day}
                light={getLight(day.date)}
                picks={picks}
                onPress={() => setPicks(pickRestDay(picks, day.date))}
              />
            ))}
          </View>
        ))}
      </ScrollView>
      <Paragraph3 aria-live="polite" color={gray60} textAlign="center" style={styles.caption}>
        {verdict === 'noFinish' ? t('USER_REST_SCREEN_SUBMIT_BUTTON_CAPTION') : ''}
      </Paragraph3>
      <ButtonBar>
        <ActionButton
          label={t(submitLabels[verdict])}
          disabled={verdict !== 'complete'}
          onPress={onSubmit}
        />
      </ButtonBar>
    </>
  )
}

export const UserRestCalendarSheet = ({
  isOpen,
  onRequestClose,
  ...calendar
}: CalendarProps & { isOpen: boolean; onRequestClose(): void }) => (
  <BottomSheet
    aria-label={t('USER_REST_SCREEN_TITLE_ELEMENT_NOT_RESTING_HEADLINE')}
    isOpen={isOpen}
    onRequestClose={onRequestClose}
    swipeFrom="top"
  >
    <RestCalendar {...calendar} />
  </BottomSheet>
)

/**
 * Diameter of the circle and height of the band; being equal, they line up at the ends of the
 * period.
 */
const DAY_SIZE = 40
const WEEK_HEIGHT = 48

/**
 * The minimum height of the grid comes to 6 * 48 + 36 = 324. Cells share the width without gaps,
 * so neighbouring bands join into one strip. The end styles cut the band at the middle of the
 * cell; if start and finish are the same day, both apply and the band has no width.
 */
const styles = StyleSheet.create({
  // Always tall enough for six weeks, so that the arrows do not move.
  grid: { minHeight: 6 * WEEK_HEIGHT + 36, paddingHorizontal: 16 },
  week: { flexDirection: 'row' },
  cell: { flex: 1, height: WEEK_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  band: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: DAY_SIZE,
    backgroundColor: lightGreen10,
  },
  bandStart: { left: '50%' },
  bandFinish: { right: '50%' },
  circle: {
    width: DAY_SIZE,
    height: DAY_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: DAY_SIZE / 2,
  },
  end: { backgroundColor: routineGreen60 },
  dot: { position: 'absolute', top: 2, right: 2 },
  caption: { minHeight: 40, paddingHorizontal: 20 },
})
