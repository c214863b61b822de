/*
 * Shows a month of traffic lights as three counts, a calendar and a rate. The chosen day
 * determines the month, usePeriod reads it with getLightMonth, and the result passes through
 * useWithHomeLights before summarizeLights condenses it. All the figures and the calendar draw on
 * that one summary, so they agree with each other.
 */
import { addMonths } from 'date-fns/addMonths'
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { summarizeLights } from '#/domain/statistics/green-lights'
import { monthOf } from '#/domain/statistics/periods'
import { DateRangePicker } from '#/features/statistics-diary/controls/date-range-picker'
import { useFormatDate } from '#/features/statistics-diary/controls/use-format-date'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { gray70, gray90, white } from '#/ui/colors'
import { inSingular, RichText } from '#/ui/rich-text'
import { Loaded } from '#/ui/screen/loaded'
import { UnconfirmedNotice } from '#/ui/screen/unconfirmed-notice'
import { Display2, Paragraph2 } from '#/ui/typography'
import { CountsRow } from './counts-row'
import { LightCalendar } from './light-calendar'
import { PanelPage } from './panel-page'
import { PerformanceRate } from './performance-rate'
import { getLightMonth } from './queries'
import { type PanelProps, usePeriod, useWithHomeLights } from './use-period'
import { useShownPeriod, useViewer } from './use-viewer'

/**
 * Renderers for the marks in the count texts: d2 holds the large number, p2 the small grey unit
 * with a space before it. The names must match the marks, both in the translations and in the text
 * for green days that is put together below.
 */
const tags = {
  d2: (number: ReactNode) => <Display2 color={gray90}>{number}</Display2>,
  p2: (unit: ReactNode) => <Paragraph2 color={gray70}> {unit}</Paragraph2>,
}

/**
 * Number and unit are nested inside one outer text, so they sit on one line as a single centred
 * run.
 */
const count = (label: string, markedText: string) => ({
  label,
  value: (
    <Display2 textAlign="center">
      <RichText text={inSingular(markedText)} tags={tags} />
    </Display2>
  ),
})

export function GreenLightStatisticsPanel({ isShown }: PanelProps) {
  const format = useFormatDate()
  const { user, today, weekStartsOn } = useViewer(isShown)
  // Keeps a day and derives the month from it. The arrows move that day with addMonths, which
  // stops at the end of a shorter month: one month back from 31 March is 28 February, or 29 in a
  // leap year.
  const { day: selectedDate, period: month, show } = useShownPeriod(day => monthOf(day), today)
  const data = usePeriod({ ...month, userUid: user.userUid, today }, isShown, getLightMonth)
  const stored = useWithHomeLights(data.value, isShown)
  // Undefined until there is data, and the counts then show a dash. A count of 0 is still shown as
  // 0, because ?? replaces only null and undefined. Loaded uses the data just for its state; its
  // child draws this summary, not the raw value.
  const summary = stored && summarizeLights(stored, user.startedAt, today)

  // The event is logged when the user asks for a refresh, without waiting for the outcome.
  const refresh = () => {
    data.refresh()
    trackEvent({ eventName: EventNames.refresh_statistics_tab })
  }

  return (
    <PanelPage color={white} isRefreshing={data.isRefreshing} onRefresh={refresh}>
      <DateRangePicker
        unit="month"
        displayDateString={format(selectedDate, 'dateStyle_long')}
        goToPrev={() => show(addMonths(selectedDate, -1))}
        goToNext={() => show(addMonths(selectedDate, 1))}
      />
      <UnconfirmedNotice isConfirmed={data.value?.isConfirmed} />
      <CountsRow
        counts={[
          count(
            t('STATISTICS_SCREEN_COMPLETED_DAY'),
            t('STATISTICS_SCREEN_COMPLETED_DAY_COUNT', { n: summary?.completedDayCount ?? '-' }),
          ),
          count(
            t('STATISTICS_SCREEN_GREEN_DAY'),
            `<d2>${summary?.greenDayCount ?? '-'}</d2><p2>${t('STATISTICS_SCREEN_GREEN_DAY_UNIT')}</p2>`,
          ),
          count(
            t('STATISTICS_SCREEN_RETROSPECT_DAY'),
            t('STATISTICS_SCREEN_RETROSPECT_DAY_COUNT', { n: summary?.retrospectDayCount ?? '-' }),
          ),
        ]}
        style={styles.counts}
      />
      <Loaded data={data}>
        {() =>
          summary && (
            <View style={styles.month}>
              <LightCalendar {...summary} month={month} today={today} weekStartsOn={weekStartsOn} />
              <PerformanceRate ratio={summary.greenDayRatio} />
            </View>
          )
        }
      </Loaded>
    </PanelPage>
  )
}

/**
 * The month takes the full width up to 400 and is centred beyond that. It needs the explicit
 * width, since a centred item would otherwise shrink to its content.
 */
const styles = StyleSheet.create({
  counts: { marginTop: 4, marginBottom: 28, paddingHorizontal: 8 },
  month: { width: '100%', maxWidth: 400, alignSelf: 'center', gap: 24, paddingHorizontal: 20 },
})
