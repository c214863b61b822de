/*
 * Maps a routine version's recurrence onto an equivalent rule and supplies a varied list of
 * versions to run through that mapping. The conversion works on whole days: the start date loses
 * its time and zone before the rule gets it. Weekday codes and month days then become filters, of
 * which at most one is handed over.
 */
import { RRule } from 'rrule'
import { RecurrenceFrequency } from '#/domain/enums'
import { isRecurrenceWeekday } from '#/domain/routines/recurrence-day'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'

// Converts our recurrences for the rrule package, with which we compare them.

const frequencies = {
  [RecurrenceFrequency.Daily]: RRule.DAILY,
  [RecurrenceFrequency.Weekly]: RRule.WEEKLY,
  [RecurrenceFrequency.Monthly]: RRule.MONTHLY,
  [RecurrenceFrequency.Yearly]: RRule.YEARLY,
}

const everyDayOfMonth = Array.from({ length: 31 }, (_, index) => index + 1)

/**
 * Takes the local year, month and day and places them at midnight UTC, because rrule calculates in
 * UTC. Local midnight of 10 May in Seoul is 15:00 UTC on 9 May, so an unconverted date would start
 * the rule a day early.
 */
export const utcDay = (date: Date): Date =>
  new Date(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()))

export function toRRule(version: RoutineRecordTemplate) {
  const { recurrenceFrequency, recurrenceDay, recurrenceMonth, recurrenceMonthDay } = version
  const isDaily = recurrenceFrequency === RecurrenceFrequency.Daily
  const isYearly = recurrenceFrequency === RecurrenceFrequency.Yearly
  // The last two letters are the weekday and anything before them is its position: 'MO' stays a
  // plain Monday, while '-1FR' becomes FR.nth(-1), the last Friday.
  const weekdays = recurrenceDay.map(code => {
    const weekday = RRule[code.slice(-2) as 'SU']
    return isRecurrenceWeekday(code) ? weekday : weekday.nth(Number(code.slice(0, -2)))
  })
  // Without any day filter, rrule would take the day of the month from dtstart. Listing 1 to 31
  // makes a yearly recurrence without weekdays cover whole months.
  const monthDays = isYearly && weekdays.length === 0 ? everyDayOfMonth : recurrenceMonthDay
  // Month days win over weekdays, because rrule would otherwise demand that a date match both.
  // Months are counted from 0 here and from 1 in rrule, so 1 becomes 2, February.
  return new RRule({
    freq: frequencies[recurrenceFrequency],
    interval: version.recurrenceInterval,
    dtstart: utcDay(version.recurrenceStartedAt),
    wkst: RRule.SU,
    byweekday: isDaily || monthDays.length > 0 ? null : weekdays,
    bymonthday: isDaily || monthDays.length === 0 ? null : monthDays,
    bymonth: isYearly ? recurrenceMonth.map(month => month + 1) : null,
  })
}

/** Recurrences of all kinds that our code and the rrule package both support. */
export function recurrencesOfAllKinds(
  base: RoutineRecordTemplate,
  count: number,
): RoutineRecordTemplate[] {
  const { Daily, Weekly, Monthly, Yearly } = RecurrenceFrequency
  const kinds: Partial<RoutineRecordTemplate>[] = [
    { recurrenceFrequency: Daily },
    { recurrenceFrequency: Weekly, recurrenceDay: ['MO', 'WE', 'FR'] },
    { recurrenceFrequency: Weekly, recurrenceDay: ['SA', 'SU'] },
    { recurrenceFrequency: Monthly, recurrenceMonthDay: [1, 15, 29, 31] },
    { recurrenceFrequency: Monthly, recurrenceMonthDay: [-1] },
    { recurrenceFrequency: Monthly, recurrenceDay: ['1SU', '3WE', '5FR'] },
    { recurrenceFrequency: Monthly, recurrenceDay: ['-1MO', '-1TU'] },
    { recurrenceFrequency: Yearly, recurrenceMonth: [1, 11], recurrenceDay: [] },
    { recurrenceFrequency: Yearly, recurrenceMonth: [1, 5], recurrenceDay: ['2TU', '-1FR'] },
  ]
  // Walks through the nine kinds before raising the interval: index 20 gives kind 2, the weekends,
  // with interval 3, and index 36 starts over. Fields that a kind omits come from the base, so
  // month days in the base would displace the weekdays of a later kind in toRRule.
  return Array.from({ length: count }, (_, index) =>
    base.copyWith({
      ...kinds[index % kinds.length],
      recurrenceInterval: 1 + (Math.floor(index / kinds.length) % 4),
    }),
  )
}
