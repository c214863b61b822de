import { parseISO } from 'date-fns/parseISO'
import { DayOfTheWeek, Language } from '#/domain/language'
import { formatRecurrenceDay } from '#/domain/routines/recurrence-day'
import { capitalize } from '#/domain/texts'

type DateFields = Pick<Intl.DateTimeFormatOptions, 'year' | 'month' | 'day' | 'weekday'>

const styles = {
  dateStyle_full: { year: 'numeric', month: 'long', day: 'numeric', weekday: 'long' },
  dateStyle_long: { year: 'numeric', month: 'long', day: 'numeric' },
  dateStyle_medium: { year: 'numeric', month: 'short', day: 'numeric' },
  dateStyle_short: {},
  numeric_year_short_month: { year: 'numeric', month: 'short' },
  numeric_year_long_month: { year: 'numeric', month: 'long' },
  month_numeric_day_numeric: { month: 'numeric', day: 'numeric' },
  month_2_digit_day_2_digit: { month: '2-digit', day: '2-digit' },
  month_long_day_numeric: { month: 'long', day: 'numeric' },
  month_short: { month: 'short' },
  weekday_short: { weekday: 'short' },
  weekday_long: { weekday: 'long' },
  weekday_narrow: { weekday: 'narrow' },
} satisfies Record<string, DateFields>

export type DateStyle = keyof typeof styles

/** Replaces short names that are unclear ("Thg 5", "Th 2") or not short ("พฤหัส"). */
const ownStyles: Partial<Record<Language, Partial<Record<DateStyle, DateStyle>>>> = {
  [Language.VI]: {
    dateStyle_medium: 'dateStyle_long',
    numeric_year_short_month: 'numeric_year_long_month',
    weekday_short: 'weekday_narrow',
  },
  [Language.TH]: { weekday_short: 'weekday_narrow' },
}

/** Cached, because creating a formatter takes a hundred times as long as using it. */
const formatters = new Map<string, Intl.DateTimeFormat>()

function getFormatter(style: DateStyle, language: Language): Intl.DateTimeFormat {
  const key = `${language} ${style}`
  const known = formatters.get(key)
  if (known) return known
  const fields = styles[ownStyles[language]?.[style] ?? style]
  const formatter = new Intl.DateTimeFormat(language, fields)
  formatters.set(key, formatter)
  return formatter
}

/** Formats a date for use inside a sentence. `capitalize` it at the start of a line. */
export function formatLocaleDateString(date: Date, style: DateStyle, language: Language): string {
  const text = getFormatter(style, language).format(date)
  // French writes the first of a month as "1er", which the formatter does not support.
  return language === Language.FR ? text.replace(/\b1 (?=[a-z])/, '1er ') : text
}

const formatWeekdayName =
  (style: DateStyle) =>
  (day: string, language: Language): string =>
    formatLocaleDateString(new Date(2024, 0, 7 + formatRecurrenceDay(day)), style, language)

export const formatRecurrenceDayToShortString = formatWeekdayName('weekday_short')
export const formatRecurrenceDayToLongString = formatWeekdayName('weekday_long')

/** Sunday to Saturday, capitalised for use on their own. */
const getWeekdayNames = (language: Language, style: DateStyle): string[] =>
  // 4 January 1970 was a Sunday.
  [4, 5, 6, 7, 8, 9, 10].map(day =>
    capitalize(formatLocaleDateString(new Date(1970, 0, day), style, language)),
  )

/** The weekday names, starting with the first day of the person's week. */
export function getWeekFormattedDayOfTheWeek(
  weekStartsOn: DayOfTheWeek = DayOfTheWeek.Monday,
  language: Language,
  style: DateStyle = 'weekday_short',
): string[] {
  const [sunday, ...rest] = getWeekdayNames(language, style)
  return weekStartsOn === DayOfTheWeek.Monday ? [...rest, sunday] : [sunday, ...rest]
}

/** The weekday name of an ISO date. A date without a time is a local day. */
export const getDayOfWeek = (
  isoDate: string,
  language: Language,
  style: DateStyle = 'weekday_short',
): string => getWeekdayNames(language, style)[parseISO(isoDate).getDay()] ?? ''
