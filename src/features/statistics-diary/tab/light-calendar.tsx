/*
 * Draws a month as a calendar in which a day shows its traffic light and, if its retrospect is
 * filled, a dot. LightCalendar lays out the weeks and looks up each date by its date id in the
 * lights and the diary days. DayCell turns the findings into colours, a text for screen readers
 * and a press that opens Home on that day.
 */
import { StyleSheet, View } from 'react-native'
import { formatDateId } from '#/domain/dates'
import type { DayOfTheWeek } from '#/domain/language'
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import type { GreenLightMonth } from '#/domain/statistics/green-lights'
import { calendarWeeksOf, type Period } from '#/domain/statistics/periods'
import { capitalize } from '#/domain/texts'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import { useFormatDate } from '#/features/statistics-diary/controls/use-format-date'
import { t, translate } from '#/localization/translation'
import { RouteName } from '#/services/routes'
import { WeekdayRow } from '#/ui/calendar/weekday-row'
import * as colors from '#/ui/colors'
import { Dot } from '#/ui/dot'
import { Touchable } from '#/ui/touchable'
import { getLightName } from '#/ui/traffic-light/status'
import { Headline4, Paragraph3 } from '#/ui/typography'

/**
 * A light without an entry gives undefined, and its cell then keeps the plain background and the
 * grey number.
 */
const shining: Partial<
  Record<TrafficLightColor, { backgroundColor: string; borderColor: string }>
> = {
  green: { backgroundColor: colors.lightGreen40, borderColor: colors.lightGreen30 },
  yellow: { backgroundColor: colors.lightYellow40, borderColor: colors.lightYellow30 },
  red: { backgroundColor: colors.lightRed40, borderColor: colors.lightRed30 },
}

interface DayCellProps {
  date: Date
  today: Date
  /** Undefined for days of neighbouring months. */
  light: TrafficLightColor | undefined
  isRetrospectFilled: boolean
}

/**
 * A cell has one of three looks: no background without a light, grey for a light that is empty or
 * still to come, and the light's own colours otherwise. The shine comes last in the style list
 * because it must override the grey.
 */
function DayCell({ date, today, light, isRetrospectFilled }: DayCellProps) {
  const format = useFormatDate()
  const navigateToHome = useNavigateToHome()
  // Two Date objects are never equal by ===, so their timestamps are compared. This requires both
  // to stand for the same time of day.
  const isToday = +date === +today
  // Hides lights of days to come: if today is 15 May, a green light on the 15th is shown, but one
  // on the 16th counts as empty.
  const shownLight = light && date <= today ? light : TrafficLightColor.empty
  const shine = shining[shownLight]
  // Only matters when there is a shine; other numbers are grey.
  const onLight = shownLight === TrafficLightColor.red ? 'white' : 'gray100'
  // The last entry is false without a retrospect and is filtered out before joining, so no stray
  // comma is left at the end.
  const spoken = [
    format(date, 'month_long_day_numeric'),
    getLightName(shownLight),
    isRetrospectFilled && translate(RouteName.Retrospect),
  ]
  return (
    <Touchable
      onPress={() => navigateToHome({ selectedDate: date, shouldRefresh: false })}
      style={styles.cell}
    >
      <View
        role="img"
        aria-label={spoken.filter(Boolean).join(', ')}
        style={[styles.day, light && styles.unlit, shine]}
      >
        <Paragraph3
          allowFontScaling={false}
          color={shine ? colors.LIGHT_COLORS[onLight] : colors.gray60}
          fontWeight={isToday ? '700' : '400'}
          style={isToday && styles.today}
        >
          {date.getDate()}
        </Paragraph3>
        {isRetrospectFilled && <Dot size={6} color={colors.routineGreen60} style={styles.dot} />}
      </View>
    </Touchable>
  )
}

/**
 * Takes the two lookups under the names they have in the summary, so the panel can spread the
 * summary into the props.
 */
interface LightCalendarProps extends Pick<GreenLightMonth, 'lightByDay' | 'diaryDays'> {
  month: Period
  today: Date
  weekStartsOn: DayOfTheWeek
}

export function LightCalendar({
  month,
  today,
  weekStartsOn,
  lightByDay,
  diaryDays,
}: LightCalendarProps) {
  const format = useFormatDate()
  return (
    <View>
      <View style={styles.header}>
        <Headline4 role="heading" color={colors.gray90} style={styles.title}>
          {t('STATISTICS_SCREEN_CALENDAR_TITLE')}
        </Headline4>
        <Paragraph3 color={colors.gray70}>
          {capitalize(format(month.startDate, 'numeric_year_long_month'))}
        </Paragraph3>
      </View>
      <WeekdayRow weekStartsOn={weekStartsOn} />
      {calendarWeeksOf(month, weekStartsOn).map(week => (
        <View key={+week[0]} style={styles.week}>
          {week.map(date => (
            <DayCell
              key={+date}
              date={date}
              today={today}
              light={lightByDay.get(formatDateId(date))}
              isRetrospectFilled={diaryDays.has(formatDateId(date))}
            />
          ))}
        </View>
      ))}
    </View>
  )
}

/**
 * A day is a circle because it is square and its radius exceeds half its width. The transparent
 * border takes up the same space as a coloured one, so lit and unlit days have the same size. The
 * dot's negative offsets let it stick out at the upper right corner.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 4 },
  title: { flex: 1 },
  week: { flexDirection: 'row' },
  cell: { flex: 1, alignItems: 'center', paddingVertical: 6 },
  day: {
    ...colors.ownColors,
    width: '72%',
    aspectRatio: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 100,
    borderColor: 'transparent',
  },
  unlit: { backgroundColor: colors.gray10 },
  today: { fontSize: 14, textDecorationLine: 'underline' },
  dot: { position: 'absolute', top: -4, right: -4 },
})
