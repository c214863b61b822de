/** Choices that routines, records and several screens share. Their values are stored. */

/** Returns a type guard for the values of an enum. */
export const isSomeEnum =
  <Value extends string | number>(enumeration: Record<string, Value>) =>
  (value: unknown): value is Value =>
    Object.values(enumeration).includes(value as Value)

/** Returns a parser for stored values. Unknown values become `otherwise`. */
export function parserOf<Value extends string>(
  enumeration: Record<string, Value>,
  otherwise: Value,
) {
  const isKnown = isSomeEnum(enumeration)
  return (stored: unknown): Value => (isKnown(stored) ? stored : otherwise)
}

export enum RoutineTime {
  Morning = 'morning',
  Day = 'day',
  Night = 'night',
}

export const ALL_ROUTINE_TIMES: RoutineTime[] = Object.values(RoutineTime)

export const parseRoutineTime = parserOf(RoutineTime, RoutineTime.Day)

export enum RecurrenceFrequency {
  Daily = 'DAILY',
  Weekly = 'WEEKLY',
  Monthly = 'MONTHLY',
  Yearly = 'YEARLY',
}

export enum RoutineRecordStatus {
  disabled = 'disabled',
  success = 'success',
  rest = 'rest',
  vacation = 'vacation',
  inactive = 'inactive',
  empty = 'empty',
  skip = 'skip',
  /** What others see instead of the status of a secret record. */
  private = '',
}

export const parseRoutineRecordStatus = parserOf(RoutineRecordStatus, RoutineRecordStatus.empty)

export enum RoutineSetCategory {
  MorningRoutine = 'morning',
  SelfCare = 'selfCare',
  Health = 'health',
  Productivity = 'productivity',
  Life = 'life',
  Famous = 'famous',
  All = 'all',
}

/** The memo that a screen edits. The values are the record's field names. */
export enum MemoType {
  Long = 'longMemo',
  Short = 'shortMemo',
}

export enum HomeTabValue {
  routine = '루틴',
  todo = '투두',
}

/** The storage keys of the home filter's switches. Their values are "true" and "false". */
export enum RoutineFilterState {
  all = 'routineFilter/all',
  uncompletedRoutines = 'routineFilter/uncompletedRoutines',
  uncompletedTodos = 'routineFilter/uncompletedTodos',
}

export enum RecommendRoutineTabValue {
  themeRoutine = '테마별 루틴',
  trackRoutine = '기록형 루틴',
  routines = '루틴 세트',
}

export enum OrganizeTabValue {
  routine = 'routine',
  todo = 'todo',
}

export enum StatisticTabValue {
  weekly = '주간 통계',
  monthly = '월간 통계',
  green_light = '초록불',
}

/** The names of recurrences in analytics. */
export enum RecurrenceType {
  daily = '매일 반복주기 커스텀 루틴',
  days = '요일별 루틴',
  times = '주 n회 루틴',
  monthly = '매월 반복주기 커스텀 루틴',
}

export function getRecurrenceType(
  frequency: RecurrenceFrequency,
  recurrenceTimes: number | null,
): RecurrenceType {
  if (frequency === RecurrenceFrequency.Daily) return RecurrenceType.daily
  if (frequency !== RecurrenceFrequency.Weekly) return RecurrenceType.monthly
  return recurrenceTimes === null ? RecurrenceType.days : RecurrenceType.times
}

export enum Gender {
  Female,
  Male,
  Others,
}
