/*
 * Shows one routine's statistics for a month: heading, calendar of records, charts for some
 * variants and a list of memos. The default export finds the routine for the route's id and day,
 * and RoutineStatistics owns the shown month and the open day. A new month makes useRoutineMonth
 * load again, and its result feeds the calendar, the charts and the memo list. Pressing a calendar
 * record or a data point sets the open day, which opens the memo modal if that day has a record.
 * The share hook gets a ref to the view that holds everything above the memos.
 */
import { max } from 'date-fns/max'
import { useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { addDays, formatDateId } from '#/domain/dates'
import type { Routine } from '#/domain/routines/routine'
import {
  isChallengeRoutine,
  isTrackRoutine,
  RoutineVariant,
} from '#/domain/routines/routine-variant'
import { listMonths, monthOf } from '#/domain/statistics/periods'
import { MonthPicker } from '#/features/statistics-diary/controls/month-picker'
import { useFormatDate } from '#/features/statistics-diary/controls/use-format-date'
import { formatShortMemo } from '#/localization/numbers'
import { t } from '#/localization/translation'
import { EventNames } from '#/services/analytics-names'
import { goBack, type ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { gray10, gray70, gray90, white } from '#/ui/colors'
import { ArrowThickIcon } from '#/ui/icons'
import { Pressable } from '#/ui/pressable'
import { useHeaderButtons } from '#/ui/screen/header-buttons'
import { Loaded, LoadingFailed } from '#/ui/screen/loaded'
import { Page } from '#/ui/screen/page'
import { UnconfirmedNotice } from '#/ui/screen/unconfirmed-notice'
import { Heading20SemiBold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { Paragraph2 } from '#/ui/typography'
import { ChallengeProgressRing } from './challenge-progress-ring'
import { LongMemoList } from './long-memo-list'
import { LongMemoModal } from './long-memo-modal'
import { RecordCalendar } from './record-calendar'
import { RoutineStatisticsChart } from './routine-statistics-chart'
import { Section } from './section'
import { ShareSheet } from './share-sheet'
import { TrackRoutineMonthlyChart } from './track-routine-monthly-chart'
import { getUnit } from './units'
import { isSummed, useRoutineMonth } from './use-routine-month'
import { useRoutineStatisticsShare } from './use-routine-statistics-share'
import { type ShownRoutine, useShownRoutine } from './use-shown-routine'

/** Not translated, because the vocabulary tracker exists only in Korean. */
const VOCABULARY_CHART_TITLE = '월간 누적 공부량'

/**
 * Without a finish date, the end is the day after the later of the first day and today. A routine
 * that starts on 10 June and is viewed on 20 May thus ends its list at 11 June, so the end cannot
 * fall before the start.
 */
function listOfferedMonths({ startDate, finishDate }: Routine, today: Date): Date[] {
  const first = startDate ?? today
  return listMonths(first, finishDate ?? addDays(max([first, today]), 1))
}

/**
 * Shows a range of dates only for a PeriodChallenge that has both a start date and a last visible
 * day. In every other case it shows the start date alone, with today in its place if the routine
 * has none.
 */
function Heading({ title, routine, today }: { title: string; routine: Routine; today: Date }) {
  const format = useFormatDate()
  const lastDay = routine.getLastVisibleDate()
  const routineStartDate = format(routine.startDate ?? today, 'dateStyle_long')
  return (
    <View style={styles.heading}>
      <Heading20SemiBold role="heading" color={gray90}>
        {title}
      </Heading20SemiBold>
      <Paragraph2 color={gray70}>
        {routine.variant === RoutineVariant.PeriodChallenge && routine.startDate && lastDay
          ? `${routineStartDate}~${format(lastDay, 'dateStyle_long')}`
          : t('ROUTINE_STATISTICS_SCREEN_ROUTINE_START_DATE_TEXT', { routineStartDate })}
      </Paragraph2>
    </View>
  )
}

function RoutineStatistics({ routine, title, day }: ShownRoutine & { day: Date }) {
  const { variant, successCount } = routine
  const today = useAppSelector(({ home }) => home.currentDate)
  // The day counts only for the first render, since useState ignores its argument afterwards. From
  // then on only the month picker changes the month.
  const [month, setMonth] = useState(monthOf(day))
  // Holds a date id and not the record itself, so after a reload the modal shows the record from
  // the new data.
  const [openDay, setOpenDay] = useState<string>()
  const { data, weekStartsOn, nickname } = useRoutineMonth(routine, month)
  // Belongs to the view that is captured for sharing. That view sets collapsable to false, because
  // React Native may otherwise flatten it away and leave no native view to capture.
  const singlePageRef = useRef<View>(null)
  const share = useRoutineStatisticsShare(singlePageRef)

  // The empty defaults let the calendar draw its month before the data arrives. The values stay
  // undefined until then, which the charts take as loading, and undefined memos leave out their
  // whole section.
  const { routineRecords = {}, storedRecords = {}, values, memos } = data.value ?? {}
  // The stored record wins over the calculated one. The chart can also show days before the
  // calendar's first week, and those are found only among the stored records.
  const openRecord = openDay ? (storedRecords[openDay] ?? routineRecords[openDay]) : undefined
  // Must use the same date id as the keys that useRoutineMonth builds, or the lookup above finds
  // nothing.
  const open = (date: Date) => setOpenDay(formatDateId(date))
  const closeMemo = () => setOpenDay(undefined)
  // A failed load puts the retry view in place of the calendar and leaves out both charts, so the
  // calendar's section then drops its divider.
  const hasFailed = data.status === 'failed'
  const isTracked = isTrackRoutine(variant)

  // The outer Pressable closes an open memo when a press lands outside the inner controls. It is
  // kept out of the tab order and is not accessible itself, since it would otherwise be read as
  // one element that hides its children from screen readers. The progress ring checks successCount
  // against null, so that a count of 0 still shows it.
  return (
    <View style={styles.screen}>
      <Page style={styles.page}>
        <Pressable accessible={false} tabIndex={-1} onPress={closeMemo} style={styles.contents}>
          <View ref={singlePageRef} collapsable={false} style={styles.picture}>
            <Heading title={title} routine={routine} today={today} />
            {isChallengeRoutine(variant) && successCount !== null && !!nickname && (
              <Section title={t('CHALLENGE_ACHIEVE_RATE_TITLE')}>
                <ChallengeProgressRing
                  variant={variant}
                  nickname={nickname}
                  successCount={successCount}
                  goalCount={routine.goalCount ?? 0}
                  today={today}
                  lastVisibleDate={routine.getLastVisibleDate()}
                  records={routineRecords}
                />
              </Section>
            )}
            <Section isLast={hasFailed}>
              <View style={styles.month}>
                <MonthPicker
                  months={listOfferedMonths(routine, today)}
                  selectedMonth={month.startDate}
                  onChangeSelectedMonth={day => {
                    // The open day was chosen in the month being left. Weeks at the edge of a
                    // month can belong to two calendars, so its id could still match a record in
                    // the new data and keep the modal open.
                    closeMemo()
                    // The month's start is also the key of LongMemoList, so the list is mounted
                    // anew and carries no state over from the previous month.
                    setMonth(monthOf(day))
                  }}
                  eventName={EventNames.press_routine_statistics_month_picker}
                />
                <Touchable
                  hitSlop={12}
                  onPress={share.handlePressShareModalButton}
                  style={styles.share}
                >
                  <Paragraph2 color={gray70}>
                    {t('ROUTINE_STATISTICS_SCREEN_SHARE_BUTTON_LABEL')}
                  </Paragraph2>
                  <ArrowThickIcon width={12} height={12} fillColor={gray70} />
                </Touchable>
              </View>
              <UnconfirmedNotice isConfirmed={data.value?.isConfirmed} />
              {hasFailed ? (
                <LoadingFailed onRetry={data.refresh} />
              ) : (
                <RecordCalendar
                  variant={variant}
                  month={month}
                  today={today}
                  weekStartsOn={weekStartsOn}
                  routineRecords={routineRecords}
                  routineStartDate={routine.startDate}
                  onPressRoutineRecord={open}
                />
              )}
            </Section>
            {isTracked && !hasFailed && (
              <Section title={t('ROUTINE_STATISTICS_SCREEN_RECORD_GRAPH')}>
                <RoutineStatisticsChart
                  variant={variant}
                  values={values}
                  month={month}
                  today={today}
                  onPressDataPoint={open}
                />
              </Section>
            )}
            {isSummed(routine) && !hasFailed && (
              <Section
                title={
                  variant === RoutineVariant.Book
                    ? t('ROUTINE_STATISTICS_SCREEN_BOOK_TRACK_CHART')
                    : VOCABULARY_CHART_TITLE
                }
              >
                <TrackRoutineMonthlyChart values={values} selectedMonth={month.startDate} />
              </Section>
            )}
          </View>
          {memos && (
            <Section
              isLast
              title={t(
                isTracked
                  ? 'ROUTINE_STATISTICS_SCREEN_MEMO'
                  : 'ROUTINE_STATISTICS_SCREEN_LONG_MEMO',
              )}
            >
              <LongMemoList key={+month.startDate} variant={variant} records={memos} />
            </Section>
          )}
        </Pressable>
      </Page>
      {openRecord && (
        <LongMemoModal
          value={
            isTracked && openRecord.shortMemo
              ? formatShortMemo(openRecord.shortMemo, variant) + getUnit(variant)
              : undefined
          }
          record={openRecord}
          onRequestClose={closeMemo}
        />
      )}
      <ShareSheet {...share} />
    </View>
  )
}

/**
 * Uses today if the route has no date. A routine that was looked up but not found renders nothing,
 * and the effect leaves the screen.
 */
export default function RoutineStatisticsScreen({
  route,
}: ScreenProps<RouteName.RoutineStatistics>) {
  const today = useAppSelector(({ home }) => home.currentDate)
  const { routineId, date: day = today } = route.params
  const found = useShownRoutine(routineId, day)
  useHeaderButtons({ title: t('ROUTINE_STATISTICS_SCREEN_MONTHLY_STATISTICS') })
  // The value is also missing while loading or after a failure, so the status has to be checked
  // too, or the screen would close before the answer arrives.
  const isGone = found.status === 'loaded' && !found.value
  // Navigating is a side effect and must not happen during rendering. Depending on isGone alone
  // keeps further renders from going back a second time.
  useEffect(() => {
    if (isGone) goBack()
  }, [isGone])

  return (
    <Loaded data={found}>
      {routine => routine && <RoutineStatistics {...routine} day={day} />}
    </Loaded>
  )
}

/**
 * The picture has its own white background because the capture covers that view and not the page
 * behind it.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { paddingTop: 0, paddingHorizontal: 0 },
  contents: { flexGrow: 1, cursor: 'auto' },
  picture: { backgroundColor: white },
  heading: { gap: 2, padding: 20, borderBottomWidth: 1, borderColor: gray10 },
  month: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  share: { flexDirection: 'row', alignItems: 'center', gap: 2 },
})
