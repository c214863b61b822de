/*
 * Checks the summaries in English and Korean, the fallback of readRule and the list handling of
 * toggleNumber. The summary cases share one table, in which each row is a recurrence followed by
 * its two expected texts.
 */
import { expect, it } from 'vitest'
import { RecurrenceFrequency } from '#/domain/enums'
import { Language } from '#/domain/language'
import type { RecurrenceDay } from '#/domain/routines/recurrence-day'
import { changeLanguage } from '#/localization/translation'
import { readRule } from './rule'
import { summarizeRecurrence } from './summary'
import { toggleNumber } from './toggle-number'

const { Daily, Weekly, Monthly, Yearly } = RecurrenceFrequency

/**
 * Base for the table rows, each of which overrides just the fields it is about. Months count from
 * 0, so [0, 11] further down means January and December.
 */
const empty = {
  recurrenceFrequency: Weekly,
  recurrenceInterval: 1,
  recurrenceTimes: null,
  recurrenceDays: [] as RecurrenceDay[],
  recurrenceMonthDay: [],
  recurrenceMonth: [],
}
const monthly = { ...empty, recurrenceFrequency: Monthly }
const yearly = { ...empty, recurrenceFrequency: Yearly }

// The row with 'MO' before 'SU' expects "Sun, Mon": the summary follows the order of the week, not
// the order in the list.
it.each([
  [{ ...empty, recurrenceFrequency: Daily }, 'Every day', '매일'],
  [{ ...empty, recurrenceFrequency: Daily, recurrenceInterval: 3 }, 'Every 3 days', '3일마다'],
  [{ ...empty, recurrenceDays: ['MO', 'SU'] as RecurrenceDay[] }, 'Sun, Mon', '일, 월'],
  [{ ...monthly, recurrenceMonthDay: [3, 15] }, 'Day 3, 15 of every month', '매월 3, 15일'],
  [{ ...monthly, recurrenceMonthDay: [-1] }, 'Last day of every month', '매월 마지막 날'],
  [
    { ...monthly, recurrenceDays: ['-1FR'] as RecurrenceDay[] },
    'Last Friday of every month',
    '매월 마지막 금요일',
  ],
  // The wheels cannot show these two, so the summary must not name any days.
  [{ ...monthly, recurrenceDays: ['1MO', '3MO'] as RecurrenceDay[] }, 'Monthly', '매월'],
  [{ ...monthly, recurrenceDays: ['MO'] as RecurrenceDay[] }, 'Monthly', '매월'],
  [
    { ...yearly, recurrenceInterval: 2, recurrenceMonth: [0, 11] },
    'Every 2 years, Jan, Dec',
    '2년마다, 1월, 12월',
  ],
])('%o is summarized as "%s" and "%s"', async (recurrence, english, korean) => {
  // The language has to be set twice, since t takes it from the global setting while the day and
  // month names use the argument. The change is awaited so that the summary does not run before
  // it.
  await changeLanguage(Language.EN)
  expect(summarizeRecurrence(recurrence, Language.EN)).toBe(english)
  await changeLanguage(Language.KO)
  expect(summarizeRecurrence(recurrence, Language.KO)).toBe(korean)
})

it('an invalid rule opens with the wheels at their first choices', () => {
  expect(readRule({ recurrenceDays: ['MO'], recurrenceMonthDay: [] })).toEqual({
    position: 1,
    choice: 'SU',
  })
})

it('chosen numbers stay sorted, and the last one cannot be removed', () => {
  // Starting from [31], adding 15 gives [15, 31] and adding 3 gives [3, 15, 31]. The index and
  // array that reduce also passes are ignored by toggleNumber.
  const chosen = [15, 3].reduce(toggleNumber, [31])
  expect(chosen).toEqual([3, 15, 31])
  // Removing 31 and 15 leaves [3]. The last step tries to remove 3 and gets the same list back.
  expect([31, 15, 3].reduce(toggleNumber, chosen)).toEqual([3])
})
