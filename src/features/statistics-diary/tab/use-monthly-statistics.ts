/*
 * Prepares the monthly panel's data: it picks the month, loads it, merges in Home's records and
 * builds the cards from the result. The cards stay undefined until a month has been loaded.
 */
import { addMonths } from 'date-fns/addMonths'
import { holds, monthOf } from '#/domain/statistics/periods'
import { buildMonthlyCards } from '#/domain/statistics/routine-tables'
import { capitalize } from '#/domain/texts'
import { useFormatDate } from '#/features/statistics-diary/controls/use-format-date'
import { getMonth } from './queries'
import { usePeriod, useWithHomeRecords } from './use-period'
import { useShownPeriod, useViewer } from './use-viewer'

export function useMonthlyStatistics(isShown: boolean) {
  const format = useFormatDate()
  const { user, today } = useViewer(isShown)
  const { period: month, show } = useShownPeriod(day => monthOf(day), today)
  const data = usePeriod({ ...month, userUid: user.userUid, today }, isShown, getMonth)
  const stored = useWithHomeRecords(data.value, isShown)

  // Going back is disabled once the person's start lies in or after the shown month, and also if
  // no start is known. Going forward is disabled in the month that contains today.
  return {
    data,
    today,
    month,
    cards: stored && buildMonthlyCards(stored, { user, today }),
    range: {
      displayDateString: capitalize(format(month.startDate, 'numeric_year_long_month')),
      disabledGoToPrev: !user.startedAt || user.startedAt >= month.startDate,
      disabledGoToNext: month.finishDate >= today,
      goToPrev: () => show(addMonths(month.startDate, -1)),
      // Reaching the current month clears the chosen day, so the panel follows the date again.
      goToNext: () => show(addMonths(month.startDate, 1)),
    },
    /** Pulling down in an earlier month returns to the current one. */
    refresh: () => (holds(month, today) ? data.refresh() : show(today)),
  }
}
