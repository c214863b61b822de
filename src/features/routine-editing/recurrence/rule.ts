/** Rules such as "the last Friday" of a month, as the editors' wheels show and name them. */
import type { Language } from '#/domain/language'
import {
  formatRecurrenceCondition,
  initializeMonthlyNumericVariant,
  initializeMonthlyWeekDayVariant,
  type RecurrenceDayWeekDayVariant,
} from '#/domain/routines/recurrence-condition'
import { isRecurrenceWeekday, type WeekdayPosition } from '#/domain/routines/recurrence-day'
import type { RoutineFormState } from '#/domain/routines/routine-settings'
import { formatRecurrenceDayToLongString } from '#/localization/date-formats'
import { type TranslationKey, t } from '#/localization/translation'

/**
 * Only the two fields that can hold a rule, so that callers need not have a whole form state.
 */
type StoredRule = Pick<RoutineFormState, 'recurrenceDays' | 'recurrenceMonthDay'>

/**
 * One place on each of the two wheels. For example, position -1 with choice 'FR' is the last
 * Friday.
 */
export interface Rule {
  position: WeekdayPosition
  choice: RecurrenceDayWeekDayVariant
}

/**
 * Holds keys instead of texts, so that the translation happens when a name is asked for. The
 * Record type makes a missing position a compile error.
 */
const positionNames: Record<WeekdayPosition, TranslationKey> = {
  1: 'RECURRENCE_POSITION_1',
  2: 'RECURRENCE_POSITION_2',
  3: 'RECURRENCE_POSITION_3',
  4: 'RECURRENCE_POSITION_4',
  5: 'RECURRENCE_POSITION_5',
  [-1]: 'RECURRENCE_POSITION_LAST',
}

/**
 * Partial on purpose: choices without an entry are single weekdays, which nameChoice formats from
 * the language instead.
 */
const choiceNames: Partial<Record<RecurrenceDayWeekDayVariant, TranslationKey>> = {
  DAY: 'RECURRENCE_CHOICE_DAY',
  WEEKDAYS: 'RECURRENCE_CHOICE_WEEKDAYS',
  WEEKEND: 'RECURRENCE_CHOICE_WEEKEND',
}

export const namePosition = (position: WeekdayPosition): string => t(positionNames[position])

export function nameChoice(choice: RecurrenceDayWeekDayVariant, language: Language): string {
  const key = choiceNames[choice]
  return key ? t(key) : formatRecurrenceDayToLongString(choice, language)
}

/** The wheels' positions for a stored rule. Ignores weekdays without a position in the month. */
export function readRule({ recurrenceDays, recurrenceMonthDay }: StoredRule): Rule {
  // Plain codes such as 'MO' are dropped, while '-1FR' stays. If nothing is left, as for ['MO'],
  // the result is position 1 and 'SU'.
  const stored = {
    recurrenceMonthDay,
    recurrenceDays: recurrenceDays.filter(code => !isRecurrenceWeekday(code)),
  }
  return {
    position: initializeMonthlyNumericVariant(stored),
    choice: initializeMonthlyWeekDayVariant(stored),
  }
}

/** Empty for days that the wheels cannot show. */
export function nameRule(stored: StoredRule, language: Language): string {
  const { position, choice } = readRule(stored)
  // Turns the rule that was read back into stored days. Only if these equal the original days did
  // the wheels lose nothing.
  const shown = formatRecurrenceCondition(position, choice).recurrenceDays
  // An empty list needs its own check, because readRule returns a rule even then. The joined texts
  // must match in order too; ['1MO', '3MO'] does not survive the round trip and gets no name.
  if (stored.recurrenceDays.length === 0 || shown.join() !== stored.recurrenceDays.join()) return ''
  return t('RECURRENCE_SUMMARY_RULE_NAME', {
    position: namePosition(position),
    day: nameChoice(choice, language),
  })
}
