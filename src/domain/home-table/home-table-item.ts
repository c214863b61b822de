/*
 * Turns routines, to-dos and routine groups into rows of one shared shape, so that the home table
 * can order and filter them together. Three static methods map the sources to the constructor's
 * input, filling what a source lacks with null or empty values. The constructor adds the placement
 * defaults and parses times and status, and `copyWith` goes through it again. Rows are read-only
 * to the type checker, so a change means a new row.
 */
import {
  parseRoutineRecordStatus,
  parseRoutineTime,
  RoutineRecordStatus,
  RoutineTime,
} from '#/domain/enums'
import { parseRecurrenceDay, type RecurrenceDay } from '#/domain/routines/recurrence-day'
import type { Routine } from '#/domain/routines/routine'
import type { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import {
  defaultRoutineTemplate,
  type RoutineRecordTemplate,
} from '#/domain/routines/routine-record-template'
import type { RoutineVariant } from '#/domain/routines/routine-variant'
import type { Todo } from './todo'

export enum HomeTableItemVariant {
  Todo = 'todo',
  Routine = 'routine',
  GroupOwner = 'group_owner',
}

/** Rows use the statuses and times of routines. To-dos have fewer statuses. */
export const HomeTableItemStatus = RoutineRecordStatus
/**
 * The constant and the type share a name, so one import serves for values such as
 * `HomeTableItemStatus.success` and for annotations.
 */
export type HomeTableItemStatus = RoutineRecordStatus
/**
 * An unknown status becomes `empty`, so a row with an unreadable status counts as not done.
 */
const parseHomeTableItemStatus = parseRoutineRecordStatus
export const HomeTableItemTime = RoutineTime
export type HomeTableItemTime = RoutineTime
/**
 * An unknown time becomes `Day`.
 */
export const parseHomeTableItemTime = parseRoutineTime

/**
 * Apart from `All`, the values equal those of `RoutineTime`, but the compiler treats the two enums
 * as unrelated types.
 */
export enum HomeTimeFilter {
  All = 'all',
  Morning = 'morning',
  Day = 'day',
  Night = 'night',
}

interface HomeTableItemFields {
  variant: HomeTableItemVariant
  routineVariant: RoutineVariant | null
  /** Always 0. `numberRoutines` numbers the visible rows. */
  sequence: number
  /** The id of the routine, to-do or group. */
  id: string
  createdAt: Date
  startDate: Date | null
  /**
   * `buildDayTable` drops a routine from this day on, the day itself included.
   */
  finishDate: Date | null
  /**
   * From this day on, `buildDayTable` keeps a routine only if its status is `success` or `rest`.
   */
  vacationStartDate: Date | null
  userUid: string
  title: string
  occasion: string
  reason: string
  icon: string
  category: string[]
  time: HomeTableItemTime[]
  isAlarmEnabled: boolean
  alarmTime: number | null
  isSecret: boolean
  /**
   * The day that the row stands for. A to-do brings its own day, which need not be the one on
   * screen.
   */
  date: Date
  longMemo: string
  shortMemo: string
  status: HomeTableItemStatus
  highlightColor: string | null
  emotions: string[]
  /**
   * Null for to-dos and groups, and for routines without a number of times.
   */
  recurrenceTimes: number | null
  recurrenceDay: RecurrenceDay[]
  successCount: number | null
  isInGroup: boolean
  isFirst: boolean
  isLast: boolean
  /** For groups: whether they run with a timer. */
  isTimerEnabled: boolean
  isTimerComplete: boolean
  /** For groups: how many members are due that day, and how many of them are done. */
  groupedRoutineCount: number | null
  groupedRoutinePerformCount: number | null
  updatedAt: Date
}

/**
 * Fields that a source may leave out. Each needs a default in `unplaced`: the compiler does not
 * notice a missing one, and the field would be undefined although its type says otherwise.
 */
type Placement =
  | 'sequence'
  | 'isInGroup'
  | 'isFirst'
  | 'isLast'
  | 'isTimerEnabled'
  | 'isTimerComplete'
  | 'groupedRoutineCount'
  | 'groupedRoutinePerformCount'

/**
 * Times and status are plain strings here, because the constructor parses them. A finished row
 * also fits this type, which lets `copyWith` pass one back in.
 */
type HomeTableItemInput = Omit<HomeTableItemFields, Placement | 'time' | 'status'> &
  Partial<Pick<HomeTableItemFields, Placement>> & { time: readonly string[]; status: string }

/** The defaults until the table places the row. */
const unplaced = {
  sequence: 0,
  isInGroup: false,
  isFirst: false,
  isLast: false,
  isTimerEnabled: false,
  isTimerComplete: false,
  groupedRoutineCount: null,
  groupedRoutinePerformCount: null,
}

/**
 * Merges with the class below and gives it its fields, so they are not declared twice. The
 * compiler does not check that they are set.
 */
export interface HomeTableItemInfo extends Readonly<HomeTableItemFields> {}

/** One row of the home table: a routine, a to-do or a routine group on one day. */
// biome-ignore lint/suspicious/noUnsafeDeclarationMerging: the constructor sets every declared field
export class HomeTableItemInfo {
  /**
   * Later sources win: the input overrides the defaults, and the parsed values override the raw
   * ones. For example, `time: ['noon']` ends up as `[RoutineTime.Day]`. A field passed as
   * undefined also overrides its default, so leave it out instead.
   */
  constructor(input: HomeTableItemInput) {
    Object.assign(this, unplaced, input, {
      time: input.time.map(parseHomeTableItemTime),
      status: parseHomeTableItemStatus(input.status),
    })
  }

  /**
   * Parsing the existing times and status again changes nothing, as they are already known values.
   * Placement fields are carried over too, unless `changes` replaces them.
   */
  copyWith(changes: Partial<HomeTableItemInput>): HomeTableItemInfo {
    return new HomeTableItemInfo({ ...this, ...changes })
  }

  /**
   * Dates, variant and success count come from the routine, the day's content from the record, and
   * the recurrence from the template. `||` turns 0 recurrence times into null, whereas `??` keeps
   * an empty list of days and uses the default days only if there is no template.
   */
  static fromRoutineRecord(
    record: RoutineRecord,
    routine: Routine,
    template?: RoutineRecordTemplate,
  ): HomeTableItemInfo {
    return new HomeTableItemInfo({
      variant: HomeTableItemVariant.Routine,
      routineVariant: routine.variant,
      id: routine.id,
      createdAt: routine.createdAt,
      startDate: routine.startDate,
      finishDate: routine.finishDate,
      vacationStartDate: routine.vacationStartDate,
      userUid: record.userUid,
      title: record.title,
      occasion: record.occasion,
      reason: record.reason,
      icon: record.icon,
      category: record.category,
      time: record.time,
      isAlarmEnabled: record.isAlarmEnabled,
      alarmTime: record.alarmTime,
      isSecret: record.isSecret,
      date: record.date,
      longMemo: record.longMemo,
      shortMemo: record.shortMemo,
      status: record.status,
      highlightColor: record.highlightColor,
      emotions: record.emotions,
      recurrenceTimes: template?.recurrenceTimes || null,
      recurrenceDay: template?.recurrenceDay ?? defaultRoutineTemplate.recurrenceDay,
      successCount: routine.successCount,
      updatedAt: record.updatedAt,
    })
  }

  /**
   * A to-do starts and finishes on its own day and recurs on that weekday alone. Since
   * `finishDate` equals `date`, the check that hides finished routines would hide every to-do, so
   * `buildDayTable` applies it to routines only. That function also passes this method to `map`
   * unbound, so the body must not use `this`.
   */
  static fromTodo(todo: Todo): HomeTableItemInfo {
    return new HomeTableItemInfo({
      variant: HomeTableItemVariant.Todo,
      routineVariant: null,
      id: todo.id,
      createdAt: todo.createdAt,
      startDate: todo.date,
      finishDate: todo.date,
      vacationStartDate: null,
      userUid: todo.userUid,
      title: todo.title,
      occasion: todo.occasion,
      reason: todo.reason,
      icon: todo.icon,
      category: todo.category,
      time: todo.time,
      isAlarmEnabled: todo.isAlarmEnabled,
      alarmTime: todo.alarmTime,
      isSecret: todo.isSecret,
      date: todo.date,
      longMemo: todo.longMemo,
      shortMemo: todo.shortMemo,
      status: todo.status,
      highlightColor: todo.highlightColor,
      emotions: [],
      recurrenceTimes: null,
      recurrenceDay: [parseRecurrenceDay(todo.date.getDay())],
      successCount: null,
      updatedAt: todo.updatedAt,
    })
  }

  /**
   * Texts and settings come from the template in effect on `date`, identity and dates from the
   * owner. A group has no status of its own and gets `success` as a fixed value, so it says
   * nothing about the members. The two counts start at 0, whereas routines and to-dos have null
   * there.
   */
  static fromRoutineGroupOwner(
    owner: RoutineGroupOwner,
    template: RoutineGroupOwnerTemplate,
    date: Date,
  ): HomeTableItemInfo {
    return new HomeTableItemInfo({
      variant: HomeTableItemVariant.GroupOwner,
      routineVariant: null,
      id: owner.id,
      createdAt: owner.createdAt,
      startDate: owner.startDate,
      finishDate: owner.finishDate,
      vacationStartDate: null,
      userUid: owner.userUid,
      title: template.title,
      occasion: template.occasion,
      reason: '',
      icon: template.icon,
      category: [],
      time: [],
      isAlarmEnabled: false,
      alarmTime: null,
      isSecret: template.isSecret,
      date,
      longMemo: '',
      shortMemo: '',
      status: HomeTableItemStatus.success,
      highlightColor: template.highlightColor,
      emotions: [],
      recurrenceTimes: null,
      recurrenceDay: [],
      successCount: null,
      isTimerEnabled: template.isTimerEnabled,
      groupedRoutineCount: 0,
      groupedRoutinePerformCount: 0,
      updatedAt: template.updatedAt,
    })
  }
}
