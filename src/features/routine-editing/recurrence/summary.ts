/*
 * Turns the recurrence fields of a routine into a short translated text. The frequency decides
 * which fields are read: the interval for days, weekdays or a count for weeks, month days or a
 * rule for months, and interval, months and rule for years. Rules are named by nameRule, whose
 * empty result means that the summary leaves them out. Fixed phrases come from t, while day and
 * month names are formatted for the language passed in.
 */
import { RecurrenceFrequency } from '#/domain/enums'
import type { Language } from '#/domain/language'
import type { RecurrenceDay } from '#/domain/routines/recurrence-day'
import type { RoutineFormState } from '#/domain/routines/routine-settings'
import { capitalize } from '#/domain/texts'
import {
  formatLocaleDateString,
  formatRecurrenceDayToShortString,
} from '#/localization/date-formats'
import { t } from '#/localization/translation'
import { defaultRecurrenceDays } from '#/store/slices/routine-form'
import { nameRule } from './rule'

type Recurrence = Omit<
  RoutineFormState,
  'recurrenceStartedAt' | 'occasion' | 'goalCount' | 'timeFilter'
>

/**
 * The keys are compared with a joined list, so their days must stand in the order of
 * defaultRecurrenceDays.
 */
const periods = {
  'SU,MO,TU,WE,TH,FR,SA': 'FORM_SCREEN_RECURRENCE_PERIOD_EVERYDAY_LABEL',
  'MO,TU,WE,TH,FR': 'FORM_SCREEN_RECURRENCE_PERIOD_WEEKDAYS_LABEL',
  'SU,SA': 'FORM_SCREEN_RECURRENCE_PERIOD_WEEKEND_LABEL',
} as const

function summarizeWeekdays(days: readonly RecurrenceDay[], language: Language): string {
  // Filtering the default list, not the given one, puts the days in a fixed order. ['MO', 'SU']
  // becomes 'SU,MO', which is no known period, so the names are listed as "Sun, Mon".
  const chosen = defaultRecurrenceDays.filter(day => days.includes(day))
  const period = chosen.join()
  return period in periods
    ? t(periods[period as keyof typeof periods])
    : capitalize(chosen.map(day => formatRecurrenceDayToShortString(day, language)).join(', '))
}

function summarizeMonthly(recurrence: Recurrence, language: Language): string {
  const { recurrenceMonthDay } = recurrence
  // -1 stands for the last day of the month. It is handled first, because the next branch would
  // print it as a number.
  if (recurrenceMonthDay.includes(-1)) return t('RECURRENCE_SUMMARY_LAST_DAY')
  if (recurrenceMonthDay.length > 0)
    return t('RECURRENCE_SELECTOR_SELECTED_RECURRENCE_LABEL_2', {
      n: recurrenceMonthDay.join(', '),
    })
  // Reached only without month days. Days that nameRule cannot name fall back to the plain word
  // for monthly.
  const rule = nameRule(recurrence, language)
  return rule
    ? t('RECURRENCE_SUMMARY_MONTHLY_RULE', { rule })
    : t('RECURRENCE_SELECTOR_RECURRENCE_FREQUENCY_MONTHLY_BUTTON_LABEL')
}

function summarizeYearly(recurrence: Recurrence, language: Language): string {
  const { recurrenceInterval: n, recurrenceMonth } = recurrence
  const years =
    n === 1
      ? t('RECURRENCE_SELECTOR_RECURRENCE_FREQUENCY_YEARLY_BUTTON_LABEL')
      : t('RECURRENCE_SUMMARY_YEARS', { n })
  // Stored months count from 0, as Date expects. Only the month is shown, so the year is
  // arbitrary.
  const months = recurrenceMonth.map(month =>
    formatLocaleDateString(new Date(2024, month, 1), 'month_short', language),
  )
  // Drops an empty rule name, which would otherwise leave a trailing comma. An interval of 2 with
  // months [0, 11] gives "Every 2 years, Jan, Dec".
  return [years, ...months, nameRule(recurrence, language)].filter(Boolean).join(', ')
}

/** Describes how often a routine repeats, in a few words. */
export function summarizeRecurrence(recurrence: Recurrence, language: Language): string {
  const { recurrenceInterval: n, recurrenceTimes } = recurrence
  switch (recurrence.recurrenceFrequency) {
    case RecurrenceFrequency.Daily:
      return n === 1
        ? t('FORM_SCREEN_RECURRENCE_PERIOD_EVERYDAY_LABEL')
        : t('RECURRENCE_SELECTOR_SELECTED_RECURRENCE_LABEL_1', { n })
    case RecurrenceFrequency.Weekly:
      // The test is for null because a count takes precedence over the days: WeeklyRecurrenceView
      // fills in the whole week when it switches to counting.
      return recurrenceTimes === null
        ? summarizeWeekdays(recurrence.recurrenceDays, language)
        : t('RECURRENCE_SELECTOR_SELECTED_RECURRENCE_LABEL_3', { recurrenceTimes })
    case RecurrenceFrequency.Monthly:
      return summarizeMonthly(recurrence, language)
    case RecurrenceFrequency.Yearly:
      return summarizeYearly(recurrence, language)
  }
}
