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

/** A document without times of day applies to all three. */
export const routineTimes = () =>
  plain<RoutineTime[]>(stored =>
    Array.isArray(stored) ? stored.map(parseRoutineTime) : ALL_ROUTINE_TIMES,
  )

/**
 * One version of a routine's settings. It is valid from its `validAfter` day until the next
 * version. The document's id is that day, as returned by `generateId()`. `id` can differ, because
 * an edited copy keeps the `id` of its original.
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
    /** The alarm covers the whole screen and rings. */
    isSoundAlarm: withDefault<boolean>(false),
    /** Minutes after midnight UTC. */
    alarmTime: plain<number | null>(stored =>
      Number.isInteger(stored) ? (stored as number) : null,
    ),
    /** The time zone offset used for `alarmTime`. Older versions of the app omit it. */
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
    /** For routines that are done N times a week. Null if weekdays are chosen. */
    recurrenceTimes: numericOrNull(),
    recurrenceFrequency: withDefault<RecurrenceFrequency>(RecurrenceFrequency.Weekly),
    /** Every n-th day, week, month or year, counted from `recurrenceStartedAt`. */
    recurrenceInterval: withDefault<number>(1, stored => Math.max(1, Math.trunc(asNumber(stored)))),
    recurrenceDay: texts<RecurrenceDay>(),
    /** Days of the month; -1 is the last. */
    recurrenceMonthDay: withDefault<number[]>([], asListOf(isNumber)),
    /** For yearly rules. January is 0. */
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

/** New and tutorial routines are copied from this. Give the copies their own `order` and dates. */
export const defaultRoutineTemplate = RoutineRecordTemplate.getDefault()
