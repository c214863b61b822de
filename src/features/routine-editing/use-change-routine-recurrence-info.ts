import { RecurrenceFrequency } from '#/domain/enums'
import {
  formatRecurrenceCondition,
  type RecurrenceDayWeekDayVariant,
} from '#/domain/routines/recurrence-condition'
import type { RecurrenceDay, WeekdayPosition } from '#/domain/routines/recurrence-day'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { useAppDispatch } from '#/store/hooks'
import {
  defaultRecurrenceDays,
  recurrenceDaysUpdated,
  recurrenceFrequencyUpdated,
  recurrenceIntervalUpdated,
  recurrenceMonthDayUpdated,
  recurrenceMonthUpdated,
  recurrenceStartedAtUpdated,
  recurrenceTimesUpdated,
} from '#/store/slices/routine-form'
import { useDeepCompareSelector } from '#/ui/deep-compare'

interface Beginning {
  event?: string
  days?: RecurrenceDay[]
  monthDay?: (anchor: Date) => number[]
  month?: (anchor: Date) => number[]
}

/** What a rule begins with when its kind is chosen; lists that are not named begin empty. */
const beginnings: Record<RecurrenceFrequency, Beginning> = {
  [RecurrenceFrequency.Weekly]: {
    event: EventNames.press_weekly_recurrence_frequency,
    days: defaultRecurrenceDays,
  },
  [RecurrenceFrequency.Daily]: { event: EventNames.press_daily_recurrence_frequency },
  [RecurrenceFrequency.Monthly]: {
    event: EventNames.press_monthly_recurrence_frequency,
    monthDay: (anchor: Date) => [anchor.getDate()],
  },
  [RecurrenceFrequency.Yearly]: { month: (anchor: Date) => [anchor.getMonth()] },
}

/**
 * The open form's recurrence and all that may change it. `selectedDate` is the day from which
 * rules count that repeat every so many days, weeks or months.
 */
export function useChangeRoutineRecurrenceInfo({ selectedDate }: { selectedDate: Date }) {
  const dispatch = useAppDispatch()
  const recurrence = useDeepCompareSelector(({ routineForm }) => ({
    recurrenceFrequency: routineForm.recurrenceFrequency,
    recurrenceDays: routineForm.recurrenceDays,
    recurrenceInterval: routineForm.recurrenceInterval,
    recurrenceMonth: routineForm.recurrenceMonth,
    recurrenceMonthDay: routineForm.recurrenceMonthDay,
    recurrenceTimes: routineForm.recurrenceTimes,
    recurrenceStartedAt: routineForm.recurrenceStartedAt,
  }))

  const countFromSelectedDate = () => dispatch(recurrenceStartedAtUpdated(selectedDate))

  return {
    ...recurrence,
    handlePressRecurrenceFrequencySegmentButton(frequency: RecurrenceFrequency) {
      const { event, days, monthDay, month } = beginnings[frequency]
      dispatch(recurrenceIntervalUpdated(1))
      dispatch(recurrenceTimesUpdated(null))
      countFromSelectedDate()
      if (event) trackEvent({ eventName: event })
      dispatch(recurrenceFrequencyUpdated(frequency))
      dispatch(recurrenceDaysUpdated(days ?? []))
      dispatch(recurrenceMonthDayUpdated(monthDay?.(selectedDate) ?? []))
      dispatch(recurrenceMonthUpdated(month?.(selectedDate) ?? []))
    },
    handleUpdateRecurrenceDays(days: RecurrenceDay[]) {
      countFromSelectedDate()
      dispatch(recurrenceDaysUpdated(days))
    },
    handleUpdateRecurrenceInterval(interval: number) {
      countFromSelectedDate()
      dispatch(recurrenceIntervalUpdated(interval))
    },
    handleUpdateRecurrenceTimes(times: number | null) {
      countFromSelectedDate()
      dispatch(recurrenceTimesUpdated(times))
    },
    // Days and months by their number or name do not count from a day, so it stays.
    handleUpdateRecurrenceMonth: (months: number[]) => dispatch(recurrenceMonthUpdated(months)),
    handleUpdateRecurrenceMonthDay: (days: number[]) => dispatch(recurrenceMonthDayUpdated(days)),
    /** "The first Monday", "the last day". */
    handleUpdateRecurrenceInfoByDay(rule: {
      numericVariant: WeekdayPosition
      weekDayVariant: RecurrenceDayWeekDayVariant
    }) {
      const { recurrenceMonthDay, recurrenceDays } = formatRecurrenceCondition(
        rule.numericVariant,
        rule.weekDayVariant,
      )
      dispatch(recurrenceMonthDayUpdated(recurrenceMonthDay))
      dispatch(recurrenceDaysUpdated(recurrenceDays))
    },
  }
}
