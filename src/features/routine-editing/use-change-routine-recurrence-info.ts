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

/** The initial rule of each frequency. Lists that are left out are empty. */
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
 * The open form's recurrence, and the functions that change it. Intervals of days, weeks or months
 * count from `selectedDate`.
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
    // Fixed days and months do not depend on a start day, so it stays unchanged.
    handleUpdateRecurrenceMonth: (months: number[]) => dispatch(recurrenceMonthUpdated(months)),
    handleUpdateRecurrenceMonthDay: (days: number[]) => dispatch(recurrenceMonthDayUpdated(days)),
    /** For rules such as "the first Monday" or "the last day". */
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
