import { firstDay, formatDateId, startOfDay } from '#/domain/dates'
import {
  ALL_ROUTINE_TIMES,
  parseRoutineTime,
  RecurrenceFrequency,
  type RoutineTime,
} from '#/domain/enums'
import { lastEdits } from '#/domain/last-edits'
import { day, instant, plain, recordClass, withDefault } from '#/domain/record'
import {
  asListOf,
  asNumber,
  emoji,
  isNumber,
  numeric,
  numericOrNull,
  text,
  texts,
  yesOrNo,
} from '#/domain/typed-fields'
import { highlightColor } from './highlight-color'
import { RECURRENCE_WEEKDAYS, type RecurrenceDay } from './recurrence-day'

/** The times of day of a routine; a document without them means all three. */
export const routineTimes = () =>
  plain<RoutineTime[]>(stored =>
    Array.isArray(stored) ? stored.map(parseRoutineTime) : ALL_ROUTINE_TIMES,
  )

/**
 * One version of what a person edits of a routine. It holds from its `validAfter` day until the
 * next version's, and its document's id is that day: `generateId()`, whatever `id` says, since an
 * edited copy keeps the `id` of the version it came from.
 */
export class RoutineRecordTemplate extends recordClass({
  readError: 'no_data: document dose not exist for RoutineRecordTemplate',
  publicProperties: [
    'userUid',
    'routineId',
    'isAlarmEnabled',
    'isSecret',
    'order',
    'time',
    'validAfter',
    'recurrenceTimes',
    'recurrenceFrequency',
    'recurrenceInterval',
    'recurrenceDay',
    'recurrenceMonthDay',
    'recurrenceMonth',
    'recurrenceStartedAt',
    'highlightColor',
    'createdAt',
    'updatedAt',
  ],
  fields: {
    userUid: text(),
    routineId: text(),
    lastEdits: lastEdits(),
    isAlarmEnabled: yesOrNo(),
    /** The alarm fills the screen and rings. */
    isSoundAlarm: withDefault<boolean>(false),
    /** Minutes from UTC midnight. */
    alarmTime: plain<number | null>(stored =>
      Number.isInteger(stored) ? (stored as number) : null,
    ),
    /** The time zone offset by which `alarmTime` counts; older versions do not tell it. */
    alarmOffset: withDefault<number | null>(null, stored =>
      Number.isInteger(stored) ? (stored as number) : null,
    ),
    icon: emoji(),
    isSecret: yesOrNo(),
    occasion: text(),
    reason: text(),
    title: text(),
    category: texts(),
    order: numeric(),
    time: routineTimes(),
    validAfter: day(),
    /** N of a routine done N times a week; null for chosen weekdays. */
    recurrenceTimes: numericOrNull(),
    recurrenceFrequency: withDefault<RecurrenceFrequency>(RecurrenceFrequency.Weekly),
    /** Every so many days, weeks, months or years, counted from `recurrenceStartedAt`. */
    recurrenceInterval: withDefault<number>(1, stored => Math.max(1, Math.trunc(asNumber(stored)))),
    recurrenceDay: texts<RecurrenceDay>(),
    /** Days of the month; -1 is the last. */
    recurrenceMonthDay: withDefault<number[]>([], asListOf(isNumber)),
    /** Months of a yearly rule, January 0. */
    recurrenceMonth: withDefault<number[]>([], asListOf(isNumber)),
    recurrenceStartedAt: day(),
    highlightColor: highlightColor(),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {
  static getDefault(): RoutineRecordTemplate {
    const now = new Date()
    const [sunday, ...workdaysAndSaturday] = RECURRENCE_WEEKDAYS
    return new RoutineRecordTemplate({
      id: '',
      userUid: '',
      routineId: '',
      title: '',
      occasion: '',
      reason: '',
      time: ALL_ROUTINE_TIMES,
      isAlarmEnabled: false,
      isSoundAlarm: false,
      isSecret: false,
      icon: DEFAULT_ICON,
      alarmTime: 0,
      recurrenceDay: [...workdaysAndSaturday, sunday],
      recurrenceTimes: null,
      category: [],
      order: now.getTime(),
      validAfter: startOfDay(now),
      recurrenceStartedAt: firstDay(),
      createdAt: now,
      updatedAt: now,
    })
  }

  generateId(): string {
    return formatDateId(this.validAfter)
  }

  isHighlightColorEnable(): boolean {
    return Boolean(this.highlightColor)
  }
}

export const DEFAULT_ICON = '✅'
export const DEFAULT_CHALLENGE_ICON = '🔥'

/** What new and tutorial routines are copied from; give copies their own `order` and dates. */
export const defaultRoutineTemplate = RoutineRecordTemplate.getDefault()
