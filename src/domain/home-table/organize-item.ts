/*
 * Turns routines, to-dos and groups into one common shape, so that code ordering them need not
 * know which kind it holds. Each static builder combines the entity's identity and dates with its
 * display fields and works out whether it starts after the day being ordered. The builders leave
 * the placement fields at their defaults. Real placement comes in through the constructor or
 * `copyWith`, which returns a new item instead of changing the old one.
 */
import { dayNumber } from '#/domain/dates'
import { parseRecurrenceDay, type RecurrenceDay } from '#/domain/routines/recurrence-day'
import type { Routine } from '#/domain/routines/routine'
import type { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import type { RoutineVariant } from '#/domain/routines/routine-variant'
import {
  type HomeTableItemTime,
  HomeTableItemVariant,
  parseHomeTableItemTime,
} from './home-table-item'
import type { Todo } from './todo'

interface OrganizeItemFields {
  variant: HomeTableItemVariant
  routineVariant: RoutineVariant | null
  /** The id of the routine, to-do or group. */
  id: string
  title: string
  occasion: string
  icon: string
  startDate: Date | null
  finishDate: Date | null
  time: HomeTableItemTime[]
  isSecret: boolean
  highlightColor: string | null
  isAlarmEnabled: boolean
  /** The item starts after the day that is being ordered. */
  isFutureItem: boolean
  isInGroup: boolean
  /** Whether the item begins or ends its group, or a run of ungrouped items. */
  isFirst: boolean
  isLast: boolean
  /** Counts the ungrouped items from 1. In groups it is 0. */
  index: number
  recurrenceDay: RecurrenceDay[]
  createdAt: Date
}

/**
 * These fields depend on an item's neighbours in the list, not on the item itself, so the
 * constructor lets callers omit them.
 */
type Placement = 'isInGroup' | 'isFirst' | 'isLast' | 'index'

const unplaced = { isInGroup: false, isFirst: false, isLast: false, index: 0 }

/**
 * Compares whole days, so an item that starts later on the same day is not a future item. Neither
 * is one without a start date.
 */
const startsAfter = (startDate: Date | null, day: Date): boolean =>
  startDate !== null && dayNumber(startDate) > dayNumber(day)

/**
 * Merging this interface with the class gives instances their typed fields without declaring each
 * one again. The compiler therefore does not check that the constructor sets them, and `Readonly`
 * has no effect at run time.
 */
export interface OrganizeItemInfo extends Readonly<OrganizeItemFields> {}

// biome-ignore lint/suspicious/noUnsafeDeclarationMerging: the constructor sets every declared field
export class OrganizeItemInfo {
  constructor(
    input: Omit<OrganizeItemFields, Placement> & Partial<Pick<OrganizeItemFields, Placement>>,
  ) {
    // The defaults must come before `input`, so that given placement values win. A key passed
    // explicitly as undefined also overwrites its default.
    Object.assign(this, unplaced, input)
  }

  /**
   * The spread carries over the current placement too, so changing only `index` keeps `isInGroup`.
   * Arrays that are not replaced are shared with the old item.
   */
  copyWith(changes: Partial<OrganizeItemFields>): OrganizeItemInfo {
    return new OrganizeItemInfo({ ...this, ...changes })
  }

  /**
   * Title, times and recurrence come from the template, but the id and dates come from the
   * routine. The caller must therefore pass the template version that applies on `targetDate`;
   * nothing here checks it.
   */
  static fromRoutine({
    routine,
    routineRecordTemplate,
    targetDate,
  }: {
    routine: Routine
    routineRecordTemplate: RoutineRecordTemplate
    targetDate: Date
  }): OrganizeItemInfo {
    const { title, occasion, icon, isSecret, highlightColor } = routineRecordTemplate
    return new OrganizeItemInfo({
      variant: HomeTableItemVariant.Routine,
      routineVariant: routine.variant,
      id: routine.id,
      title,
      occasion,
      icon,
      isSecret,
      highlightColor,
      isAlarmEnabled: routineRecordTemplate.isAlarmEnabled,
      startDate: routine.startDate,
      finishDate: routine.finishDate,
      time: routineRecordTemplate.time,
      isFutureItem: startsAfter(routine.startDate, targetDate),
      recurrenceDay: routineRecordTemplate.recurrenceDay,
      createdAt: routine.createdAt,
    })
  }

  /**
   * A to-do belongs to a single day, so its date is both start and finish, and its only recurrence
   * day is that date's weekday in local time. A Wednesday, for example, passes 3 to
   * `parseRecurrenceDay`.
   */
  static fromTodo(todo: Todo, targetDate: Date): OrganizeItemInfo {
    const { title, occasion, icon, isSecret, highlightColor } = todo
    return new OrganizeItemInfo({
      variant: HomeTableItemVariant.Todo,
      routineVariant: null,
      id: todo.id,
      title,
      occasion,
      icon,
      isSecret,
      highlightColor,
      isAlarmEnabled: todo.isAlarmEnabled,
      startDate: todo.date,
      finishDate: todo.date,
      time: todo.time.map(parseHomeTableItemTime),
      isFutureItem: startsAfter(todo.date, targetDate),
      recurrenceDay: [parseRecurrenceDay(todo.date.getDay())],
      createdAt: todo.createdAt,
    })
  }

  /**
   * A group gets no times, recurrence days or alarm of its own. `isInGroup` stays false here, as
   * for the other kinds.
   */
  static fromGroup({
    owner,
    ownerTemplate,
    targetDate,
  }: {
    owner: RoutineGroupOwner
    ownerTemplate: RoutineGroupOwnerTemplate
    targetDate: Date
  }): OrganizeItemInfo {
    const { title, occasion, icon, isSecret, highlightColor } = ownerTemplate
    return new OrganizeItemInfo({
      variant: HomeTableItemVariant.GroupOwner,
      routineVariant: null,
      id: owner.id,
      title,
      occasion,
      icon,
      isSecret,
      highlightColor,
      isAlarmEnabled: false,
      startDate: owner.startDate,
      finishDate: owner.finishDate,
      time: [],
      isFutureItem: startsAfter(owner.startDate, targetDate),
      recurrenceDay: [],
      createdAt: owner.createdAt,
    })
  }
}
