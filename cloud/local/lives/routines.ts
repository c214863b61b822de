/*
 * Turns short sketches of routines into the documents of a user who has lived with them for some
 * time. For each sketch, liveRoutines stores a routine and its template, has the domain code work
 * out the days from the start until today, and then marks some due days as done. Which days these
 * are depends only on the positions of routine and day, so a restart gives the same history.
 * orderRoutines works separately: it takes the routine ids and stores their order, with the first
 * few optionally gathered in a group.
 */
import { firstDay, formatDateId } from '#/domain/dates'
import { ALL_ROUTINE_TIMES, RoutineRecordStatus, type RoutineTime } from '#/domain/enums'
import { OrderTemplate } from '#/domain/home-table/order-template'
import { alarmAt } from '#/domain/routines/alarm-time'
import { RECURRENCE_WEEKDAYS, type RecurrenceDay } from '#/domain/routines/recurrence-day'
import { Routine } from '#/domain/routines/routine'
import { calculateRecordsOfRoutines } from '#/domain/routines/routine-days'
import { replaceIconInTitle } from '#/domain/routines/routine-form'
import { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import type { RoutineVariant } from '#/domain/routines/routine-variant'
import type { Documents, Lifetime } from './documents'

export interface RoutineSketch {
  icon: string
  title: string
  /** When or where: "after breakfast". */
  occasion?: string
  category?: string
  time?: RoutineTime[]
  /** Default: every day. */
  weekdays?: RecurrenceDay[]
  /** How often a week, on any days. */
  timesAWeek?: number
  /** Local time, "07:30". */
  reminder?: string
  variant?: RoutineVariant
  secret?: boolean
  /** The background colour of the row. */
  highlight?: string
  /** Short memos, used in turn on completed days. */
  memos?: string[]
  /** Long memos, used in the same way. */
  notes?: string[]
}

/**
 * The order of the routines matters: doneToday counts from the first one, and the position also
 * enters the document ids and the pseudo-random choice.
 */
export interface RoutinesSketch {
  routines: RoutineSketch[]
  /** The share of routines that get done, from 0 to 1. */
  diligence: number
  /** How many are done today, starting with the first. Default: all. */
  doneToday?: number
}

export interface GroupSketch {
  icon: string
  title: string
  occasion: string
  /** How many routines are in the group, starting with the first. */
  members: number
}

/** Pseudo-random, but the same at every start. Little gets done on some days. */
const falls = (routine: number, day: number): number => {
  // The fractional part of a large number lies from 0 up to but not including 1, so a diligence of
  // 1 completes every due day and 0 completes none before today.
  const chance = Math.abs(Math.sin(routine * 12.9898 + day * 78.233) * 43_758.5453) % 1
  // Days 4, 15, 26 and so on are squeezed into the upper half, from 0.5 up. With a diligence of
  // 0.9 a routine then needs a chance below 0.8, and with 0.5 or less nothing gets done.
  return day % 11 === 4 ? (1 + chance) / 2 : chance
}

/**
 * Adding the position to the start time gives the routines ascending order values in the sequence
 * of the sketches. Without a reminder, the spread of false adds no alarm fields, so the defaults
 * stay.
 */
const describe = (life: Lifetime, routineId: string, sketch: RoutineSketch, order: number) =>
  new RoutineRecordTemplate({
    ...RoutineRecordTemplate.getDefault(),
    ...life.base,
    id: formatDateId(firstDay()),
    routineId,
    icon: sketch.icon,
    title: replaceIconInTitle(sketch.title, sketch.icon, sketch.icon),
    occasion: sketch.occasion ?? '',
    category: sketch.category ? [sketch.category] : [],
    time: sketch.time ?? ALL_ROUTINE_TIMES,
    recurrenceDay: sketch.weekdays ?? [...RECURRENCE_WEEKDAYS],
    recurrenceTimes: sketch.timesAWeek ?? null,
    isAlarmEnabled: sketch.reminder !== undefined,
    ...(sketch.reminder !== undefined && alarmAt(sketch.reminder)),
    isSecret: sketch.secret ?? false,
    highlightColor: sketch.highlight ?? null,
    order: life.start.getTime() + order,
    validAfter: firstDay(),
  })

/** Returns the records of all days, including missed ones. */
export function liveRoutines(
  life: Lifetime,
  documents: Documents,
  { routines, diligence, doneToday = routines.length }: RoutinesSketch,
): RoutineRecord[] {
  // The last day is today and ignores diligence: with doneToday at 2, only routines 0 and 1 can be
  // done. Earlier days compare the pseudo-random value with diligence.
  const isDone = (routine: number, day: number) =>
    day === life.days - 1 ? routine < doneToday : falls(routine, day) < diligence
  return routines.flatMap((sketch, index) => {
    const routine = new Routine({
      ...life.base,
      id: `${life.userUid}-routine-${index}`,
      variant: sketch.variant,
      startDate: life.start,
    })
    const path = `${life.path}/routines/${routine.id}`
    const template = describe(life, routine.id, sketch, index)
    documents.put(path, routine)
    documents.putTwins(path, 'routine_record_templates', template.generateId(), template)

    // No records are passed in, so the result shows what each day looks like before anything is
    // done. If the routine has no entry in the result, the empty default leads to no records.
    const { [routine.id]: days = [] } = calculateRecordsOfRoutines({
      start: life.start,
      end: life.today,
      routines: [routine],
      records: [],
      templatesById: { [routine.id]: [template] },
      user: { ...life.base, startedAt: life.start, restStartDate: null, restFinishDate: null },
    })
    // The index serves as the day number, so the list has to run day by day from life.start for
    // the last one to be today.
    return days.map((record, day) => {
      // Days with another status are returned untouched, even if isDone would pick them. Due days
      // that were missed are returned too, but only completed ones are stored.
      const isDue = record.status === RoutineRecordStatus.empty
      if (!isDue || !isDone(index, day)) return record
      // Memos rotate by day number, not by completions: with two memos, day 3 takes the second,
      // and a missed day skips its memo. A missing or empty list gives an empty text.
      const shortMemo = sketch.memos?.[day % sketch.memos.length] ?? ''
      const done = record.copyWith({
        status: RoutineRecordStatus.success,
        shortMemo,
        longMemo: sketch.notes?.[day % sketch.notes.length] ?? '',
        isSuccessOrRestAppliedInAchievement: true,
        isShortMemoAppliedInAchievement: shortMemo !== '',
        createdAt: record.date,
        updatedAt: record.date,
      })
      documents.putTwins(path, 'routine_records', done.id, done)
      return done
    })
  })
}

/** Stores the order of the routines. The group, if there is one, comes first. */
export function orderRoutines(
  life: Lifetime,
  documents: Documents,
  routineIds: string[],
  group?: GroupSketch,
): void {
  const order = new OrderTemplate({ ...life.base, date: life.start, orderedIds: routineIds })
  const path = `${life.path}/order_templates/${order.id}`
  if (!group) {
    documents.put(path, order)
    return
  }
  // Taking the count out leaves icon, title and occasion, which are spread into the group's
  // template below.
  const { members: count, ...description } = group
  // A count above the number of routines simply takes them all.
  const members = routineIds.slice(0, count)
  const id = `${life.userUid}-group`
  const owner = new RoutineGroupOwner({ ...life.base, id, startDate: life.start })
  const version = new RoutineGroupOwnerTemplate({
    ...life.base,
    ...description,
    routineGroupOwnerId: id,
    validAfter: firstDay(),
    isSecret: false,
    isTimerEnabled: true,
    isAlarmEnabled: false,
    isSoundAlarm: false,
    timerInfo: Object.fromEntries(members.map(member => [member, 300])),
  })
  const ownerPath = `${life.path}/routine_group_owners/${id}`
  documents.put(ownerPath, owner)
  documents.putTwins(ownerPath, 'routine_group_owner_templates', version.generateId(), version)
  // A group becomes a nested list that starts with its own id. With routines a, b, c and a count
  // of 2, the result is [[group, a, b], c].
  const orderedIds = [[id, ...members], ...routineIds.slice(count)]
  documents.put(path, order.copyWith({ orderedIds }))
}
