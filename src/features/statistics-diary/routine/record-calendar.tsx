/*
 * Draws a month of a routine's records as rows of weeks. Each date is turned into a day id to look
 * up its record, which then decides the mark, the short value below it and whether the day can be
 * pressed. Days outside the month or the routine's active time are only paler: a record there is
 * still shown. Each day is read out as one sentence instead of separate pieces.
 */
import { StyleSheet, View } from 'react-native'
import { formatDateId } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { isDisabledStatus } from '#/domain/home-table/record-cell'
import type { DayOfTheWeek } from '#/domain/language'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import type { RoutineVariant } from '#/domain/routines/routine-variant'
import { calendarWeeksOf, holds, type Period } from '#/domain/statistics/periods'
import { getStatusName } from '#/features/statistics-diary/controls/spoken-days'
import { useFormatDate } from '#/features/statistics-diary/controls/use-format-date'
import { formatShortMemo } from '#/localization/numbers'
import { t } from '#/localization/translation'
import { WeekdayRow } from '#/ui/calendar/weekday-row'
import { getCustomizedRecordIconImage, isCustomizedRecordIcon } from '#/ui/cells/record-icon'
import { gray20, gray30, gray60, routineGreen100 } from '#/ui/colors'
import { Dot } from '#/ui/dot'
import { ArrowRightTailIcon } from '#/ui/icons'
import { Image } from '#/ui/image'
import { Touchable } from '#/ui/touchable'
import { Paragraph4, Paragraph5, Text } from '#/ui/typography'

const Emoji = ({ children }: { children: string }) => (
  <Text allowFontScaling={false} style={styles.emoji}>
    {children}
  </Text>
)

/**
 * Disabled states are handled first, then rest and skip, so `icon` matters only for a success. Any
 * other status leaves the space empty.
 */
function RecordMark({ record: { status, icon } }: { record: RoutineRecord }) {
  if (isDisabledStatus(status)) return <Dot size={10} color={gray20} />
  if (status === RoutineRecordStatus.rest) return <Emoji>💬</Emoji>
  if (status === RoutineRecordStatus.skip)
    return <ArrowRightTailIcon width={12} height={17} fillColor={gray60} />
  if (status !== RoutineRecordStatus.success) return null
  // An icon that is not a customized one is itself the text to show, such as an emoji.
  if (!isCustomizedRecordIcon(icon)) return <Emoji>{icon}</Emoji>
  return <Image source={getCustomizedRecordIconImage(icon)} style={styles.mark} />
}

interface DayProps {
  variant: RoutineVariant
  date: Date
  record: RoutineRecord | undefined
  isStrong: boolean
  onOpen(date: Date): void
}

function Day({ variant, date, record, isStrong, onOpen }: DayProps) {
  const format = useFormatDate()
  // Undefined without a record. When there is no value, the cell shows a non-breaking space
  // instead, which keeps the line's height and so the same height for all days.
  const shortMemo = record && formatShortMemo(record.shortMemo, variant)
  // Parts that are missing or empty are filtered out before joining, so no stray commas are read.
  // A note is only announced as present, and its text is left to the opened view.
  const spoken = [
    format(date, 'month_long_day_numeric'),
    record && getStatusName(record.status),
    shortMemo,
    record?.longMemo && t('LONG_MEMO_LIST_LONG_MEMO'),
  ]
  // `accessible` joins the contents into one element, so a screen reader uses the label and not
  // the number, mark and value one by one.
  const cell = (
    <View role="img" accessible aria-label={spoken.filter(Boolean).join(', ')} style={styles.day}>
      <Paragraph4 color={isStrong ? gray60 : gray30}>{date.getDate()}</Paragraph4>
      <View style={styles.mark}>
        {record && <RecordMark record={record} />}
        {!!record?.longMemo && <Dot size={6} style={styles.dot} />}
      </View>
      <Paragraph5 color={routineGreen100} numberOfLines={1} style={styles.memo}>
        {shortMemo || '\u00a0'}
      </Paragraph5>
    </View>
  )
  // Without a note or emotions there is nothing to open, so the cell stays a plain view and is not
  // offered as a button.
  if (!record?.longMemo && !record?.emotions.length) return cell
  return (
    <Touchable activeOpacity={0.6} onPress={() => onOpen(date)} style={styles.button}>
      {cell}
    </Touchable>
  )
}

interface RecordCalendarProps {
  variant: RoutineVariant
  month: Period
  weekStartsOn: DayOfTheWeek
  /** Keyed by day, as `yyyy-MM-dd`. */
  routineRecords: Record<string, RoutineRecord>
  /**
   * With null, no day counts as begun, and the whole month is pale.
   */
  routineStartDate: Date | null
  today: Date
  /** Only days with a note or emotions can be pressed. */
  onPressRoutineRecord(date: Date): void
}

export function RecordCalendar({
  variant,
  month,
  weekStartsOn,
  routineStartDate,
  today,
  ...rest
}: RecordCalendarProps) {
  // Both ends are included and compared as points in time, not as calendar days. A start date with
  // a time after midnight would therefore leave its own day pale.
  const hasBegun = (date: Date) => !!routineStartDate && date >= routineStartDate && date <= today
  return (
    <View>
      <WeekdayRow weekStartsOn={weekStartsOn} />
      {calendarWeeksOf(month, weekStartsOn).map(week => (
        <View key={+week[0]} style={styles.week}>
          {week.map(date => (
            <Day
              key={+date}
              variant={variant}
              date={date}
              record={rest.routineRecords[formatDateId(date)]}
              isStrong={holds(month, date) && hasBegun(date)}
              onOpen={rest.onPressRoutineRecord}
            />
          ))}
        </View>
      ))}
    </View>
  )
}

/**
 * `button` and `day` both take an equal share of the row, so pressable and plain days have the
 * same width and the columns line up.
 */
const styles = StyleSheet.create({
  week: { flexDirection: 'row' },
  button: { flex: 1, flexDirection: 'row' },
  day: { flex: 1, alignItems: 'center', paddingVertical: 3 },
  mark: { width: 30, height: 30, alignItems: 'center', justifyContent: 'center' },
  emoji: { fontSize: 22, lineHeight: 30 },
  memo: { maxWidth: '100%' },
  dot: { position: 'absolute', top: 0, right: -3 },
})
