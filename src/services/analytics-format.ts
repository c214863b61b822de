/** Converts the app's values to the dashboards' terms, whatever the app's language is. */

import { dayNumber, formatDateId } from '#/domain/dates'
import { getRecurrenceType } from '#/domain/enums'
import { formatAlarmTime } from '#/domain/routines/alarm-time'
import type { Routine } from '#/domain/routines/routine'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'

/** For services that only accept texts. */
export const asTexts = (data: Record<string, unknown> = {}): Record<string, string> =>
  Object.fromEntries(Object.entries(data).map(([key, value]) => [key, String(value)]))

/**
 * All texts that users wrote about a routine, group, to-do or answer must pass through here on
 * their way into an event or a log: `{ ...unlessSecret(todo, { Title: todo.title }), Alarm }`.
 */
export const unlessSecret = <Texts extends object>(
  { isSecret }: { isSecret: boolean },
  texts: Texts,
): Partial<Texts> => (isSecret ? {} : texts)

export const formatBoolean = (value: unknown): 'O' | 'X' => (value === true ? 'O' : 'X')

export function formatAlarmData(isAlarmEnabled?: boolean, isSoundAlarm?: boolean): string {
  if (!isAlarmEnabled) return 'X'
  return isSoundAlarm ? 'Alarm' : 'Push'
}

export const formatAlarmOnOff = (value: unknown): 'On' | 'Off' => (value ? 'On' : 'Off')

const MONDAY = '월'

export const numberToDayString = (weekday: number): string =>
  ['일', MONDAY, '화', '수', '목', '금', '토'][weekday] ?? MONDAY

export function formatDateToWhen(date: Date, now = new Date()): string {
  const daysAgo = dayNumber(now) - dayNumber(date)
  if (daysAgo < 0) return '미래'
  return ['오늘', '어제'][daysAgo] ?? '과거'
}

export const getRecurrenceTrackingType = (
  template: Pick<RoutineRecordTemplate, 'recurrenceFrequency' | 'recurrenceTimes'>,
) => getRecurrenceType(template.recurrenceFrequency, template.recurrenceTimes)

export interface RoutineVersion {
  routine: Routine
  recordTemplate: RoutineRecordTemplate
}

const sameElements = (first: readonly unknown[], second: readonly unknown[]): boolean => {
  const elements = new Set(first)
  return elements.size === new Set(second).size && second.every(element => elements.has(element))
}

const isSame = (first: unknown, second: unknown): boolean =>
  Array.isArray(first) && Array.isArray(second) ? sameElements(first, second) : first === second

const describeAlarm = ({
  isAlarmEnabled,
  alarmTime,
  alarmOffset,
}: RoutineRecordTemplate): string =>
  isAlarmEnabled && alarmTime !== null
    ? `알람 on ${formatAlarmTime(alarmTime, alarmOffset)}`
    : '알람 off'

interface Change {
  label: string
  detail: string
}

type PlainField =
  'title' | 'time' | 'occasion' | 'icon' | 'reason' | 'recurrenceDay' | 'category' | 'isSecret'

/** The changes of an edit, in the dashboards' order. */
function listChanges(before: RoutineRecordTemplate, after: RoutineRecordTemplate): Change[] {
  const compare = (field: PlainField, label: string): Change[] => {
    const [old, now] = [before[field], after[field]]
    return isSame(old, now) ? [] : [{ label, detail: `${old ?? null} -> ${now ?? null}` }]
  }
  const alarmChanged =
    (before.isAlarmEnabled !== after.isAlarmEnabled || before.alarmTime !== after.alarmTime) &&
    Boolean(before.alarmTime && after.alarmTime)
  return [
    ...compare('title', '제목'),
    ...compare('time', '타임필터'),
    ...compare('occasion', '상황시간 상세'),
    ...compare('icon', '수행 이모지'),
    ...(alarmChanged
      ? [{ label: '알람', detail: `${describeAlarm(before)} -> ${describeAlarm(after)}` }]
      : []),
    ...compare('reason', '하고 싶은 이유'),
    ...compare('recurrenceDay', '수행 요일'),
    ...compare('category', '테마'),
    ...compare('isSecret', '비밀루틴'),
  ]
}

/**
 * The data of `save_active_routine`: the current routine and the changes of the edit. Texts are
 * left out if the routine was private or is now.
 */
export function checkModification(before: RoutineVersion, after: RoutineVersion, now = new Date()) {
  const { routine } = after
  const isPrivate = before.recordTemplate.isSecret || after.recordTemplate.isSecret
  const reportable = (template: RoutineRecordTemplate) =>
    isPrivate ? template.copyWith({ title: '', occasion: '', reason: '' }) : template
  const recordTemplate = reportable(after.recordTemplate)
  const changes = listChanges(reportable(before.recordTemplate), recordTemplate)
  return {
    Title: recordTemplate.title,
    'Start Date': routine.startDate ? formatDateId(routine.startDate) : '',
    'Fixed Date': formatDateId(now),
    FromStartToFixed: routine.startDate ? dayNumber(now) - dayNumber(routine.startDate) : 0,
    'Fixed List': changes.map(({ label }) => label),
    'Fixed Detail': changes.map(({ detail }) => detail),
    Alarm: formatAlarmData(recordTemplate.isAlarmEnabled, recordTemplate.isSoundAlarm),
    highlight: formatBoolean(Boolean(recordTemplate.highlightColor)),
    Secret: formatBoolean(recordTemplate.isSecret),
    RecurrenceType: getRecurrenceTrackingType(recordTemplate),
    'Routine Variant': routine.variant,
  }
}
